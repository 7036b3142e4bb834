/**
 * The airport of a city, or the code of all its airports, by the city's names in Spanish and English. Before them its
 * country, as people write it after a comma: there is a Cartagena in Spain, too.
 */
const COUNTRIES = `
es, espana, spain: MAD madrid|BCN barcelona|VLC valencia|SVQ sevilla, seville|AGP malaga|BIO bilbao
fr, francia, france: PAR paris
uk, gb, reino unido, united kingdom, inglaterra, england: LON londres, london
it, italia, italy: ROM roma, rome|MIL milan, milano
nl, paises bajos, holanda, netherlands, holland: AMS amsterdam
pt, portugal: LIS lisboa, lisbon|OPO porto, oporto
de, alemania, germany: BER berlin|MUC munich|FRA frankfurt
ch, suiza, switzerland: ZRH zurich
at, austria: VIE viena, vienna
cz, republica checa, chequia, czech republic, czechia: PRG praga, prague
gr, grecia, greece: ATH atenas, athens
tr, turquia, turkey, turkiye: IST estambul, istanbul
ie, irlanda, ireland: DUB dublin
be, belgica, belgium: BRU bruselas, brussels
us, usa, ee uu, eeuu, estados unidos, united states: NYC nueva york, new york|LAX los angeles|MIA miami|MCO orlando|CHI chicago|LAS las vegas|BOS boston|SFO san francisco|WAS washington|HOU houston|DFW dallas|ATL atlanta
ca, canada: YYZ toronto|YVR vancouver|YUL montreal
mx, mexico: CUN cancun|MEX ciudad de mexico, mexico city, mexico|GDL guadalajara|MTY monterrey|SJD los cabos|PVR puerto vallarta
do, rd, republica dominicana, dominican republic: PUJ punta cana|SDQ santo domingo|POP puerto plata
pr, puerto rico: SJU san juan
cu, cuba: HAV habana, la habana, havana
pa, panama: PTY panama, ciudad de panama, panama city
cr, costa rica: SJO san jose
sv, el salvador: SAL san salvador
gt, guatemala: GUA guatemala
hn, honduras: TGU tegucigalpa|SAP san pedro sula
ni, nicaragua: MGA managua
jm, jamaica: KIN kingston
co, colombia: BOG bogota|MDE medellin|CTG cartagena, cartagena de indias|CLO cali
pe, peru: LIM lima|CUZ cusco, cuzco
ec, ecuador: UIO quito|GYE guayaquil
ar, argentina: BUE buenos aires
br, brasil, brazil: SAO sao paulo|RIO rio de janeiro
cl, chile: SCL santiago, santiago de chile
uy, uruguay: MVD montevideo
bo, bolivia: LPB la paz
ve, venezuela: CCS caracas
py, paraguay: ASU asuncion
ae, uae, emiratos arabes unidos, united arab emirates: DXB dubai|AUH abu dhabi
qa, qatar, catar: DOH doha
jp, japon, japan: TYO tokio, tokyo|OSA osaka
th, tailandia, thailand: BKK bangkok
sg, singapur, singapore: SIN singapur, singapore
hk, china: HKG hong kong
kr, corea, corea del sur, south korea, korea: SEL seul, seoul
id, indonesia: DPS bali, denpasar
my, malasia, malaysia: KUL kuala lumpur
in, india: DEL delhi, nueva delhi, new delhi|BOM mumbai
au, australia: SYD sidney, sydney|MEL melbourne
eg, egipto, egypt: CAI el cairo, cairo
ma, marruecos, morocco: RAK marrakech`;

export type Airport = { code: string; countries: readonly string[] };

export const AIRPORTS: Readonly<Record<string, Airport>> = Object.fromEntries(
  COUNTRIES.trim()
    .split('\n')
    .flatMap((line) => {
      const [countries = '', cities = ''] = line.split(': ');
      return cities.split('|').flatMap((city) => {
        const airport = { code: city.slice(0, 3), countries: countries.split(', ') };
        return city
          .slice(4)
          .split(', ')
          .map((name) => [name, airport] as const);
      });
    }),
);

/** Airports that people name after their city: "Madrid Barajas". */
export const AIRPORT_NAMES: ReadonlySet<string> = new Set(
  'airport, aeropuerto, barajas, el prat, prat, manises, loiu, orly, charles de gaulle, cdg, beauvais, heathrow, gatwick, stansted, luton, fiumicino, ciampino, malpensa, linate, schiphol, portela, humberto delgado, sabiha gokcen, jfk, newark, laguardia, ohare, midway, logan, dulles, reagan, pearson, trudeau, hobby, benito juarez, las americas, jose marti, tocumen, el dorado, jorge chavez, ezeiza, aeroparque, guarulhos, congonhas, galeao, narita, haneda, kansai, suvarnabhumi, changi, incheon, gimpo, zaventem'.split(
    ', ',
  ),
);
