/**
 * What somebody gives up, in both languages: the thing itself, where and with what it is done, how it is called to do it, and
 * how one is afterwards. Which of them it is makes all the difference: "two pints at Dave's" is a lapse of who gives up alcohol.
 * After a change the weights have to be learned again (`npx tsx scripts/cries/learn.ts lapses`).
 */
export const LAPSE_THINGS = {
  alcohol: {
    things: `
      alcohol cerveza* cervecit* cervez* birra* birrit* cana canas canita* caneo chela chelas chelita* cheve* caguama* copa copas copita* copazo* copichuela* vino vinos
      vinito* vinacho vinazo tinto tintos tintito tintorro blanquito rosado cava champan* sidra sidras vermut* vermu vermus fernet* ron rones roncito ginebra* gin gins ginto*
      tonics vodka* whisky* whiskies wiski* guisqui tequila* mezcal* pisco* piscola* chupito* cubata* cubatita cubalibre* cuba cubas calimocho* kalimotxo sangria* mojito*
      pacharan orujo* aguardiente* guaro* guarito trago tragos traguito* litrona* litros quinto quintos tercio tercios botellin* doble dobles clara claras jerez fino finos
      moscatel mistela ponche anis licor* conac brandy combinado* pelotazo* lingotazo* petaca* pulque* raicilla sotol michelada* chicha terremoto* chop schop* gancia campari
      aperol* cynar porron escabio pola polas polita* fria frias friita* canelazo* sake mahou estrella cruzcampo quilmes heineken* corona coronas tecate* modelo modelos pacifico
      alhambra rebujito* albarino rioja ribera verdejo lambrusco jager* absenta vinillo licorcito caipirinha* margarita* daiquiri* coctel* cocteles birrear
      beer* pint pints wine wines prosecco* champagne champers rose rum rums bourbon* whiskey* scotch sherry cider* lager* stout* guinness* cocktail* shot shots sixer slab
      booze spirits soju baileys bevvy bevvies fizz bubbly sauvignon merlot malbec chardonnay chablis pinot shiraz cabernet tinnie* tinny schooner* pots midi coldie* goon cask
      sambuca ouzo raki limoncello grappa absinthe spritz* negroni* martini* mimosa* pimms port toddy eggnog snakebite* shandy* ipa* ale ales pilsner stella budweiser bud cobra
      carling fosters strongbow bulmers magners buckfast tennents jameson* jack smirnoff bacardi malibu scrumpy nightcap* tipple dram drams nip hooch moonshine poitin brewski*
      tusker* castle plonk red white highball* hennessy cognac seltzer* truly truelys claw claws alcopop* wkd jaegerbomb* liqueur* vino bellini* mead sixpack tallboy* bloody
      kir manhattan* cosmo* fashioned* drink drinks`,
    around: `
      botella* litro lata latas cajita brick tetrabrik barra bar bares cantina* taberna* pub pubs chupiteria copeo tapeo vermuteo bodega* terraza botellon after barril ronda
      rondas corcho sacacorchos jarra jarras minibar licoreria camarer* bottle* can cans glass* tavern bartender barman palm home brew jar jars double doubles large neat rocks
      round rounds offie bottleo liquor taproom brewery cellar keg flask hip tap tumbler decanter pitcher corkscrew cork happy hour brunch boozy wetherspoons spoons tab crate`,
    doing: `
      bebi bebo beber bebido bebiendo bebimos bebia bebida tome tomo tomar tomado tomando tomamos brinde brindar brindamos pimple pimplado sople emborrach* chupe chupando
      escabi* sirvio servi sirvieron copeando drank drunk drinking drinkin necked downed sipped sipping swig swigged poured pouring guzzled toasted sank sunk knocked chugged`,
    after: `
      borrach* pedo pedal ciego ciega resaca* resacon crud* crudo guayabo chuchaqui cana ebri* mareado mareada vomit* jarra cogorza* castana melopea* merluza mona curda
      achispad* contentill* tomado tomada beodo hungover hangover* hanging wasted hammered plastered pissed tipsy sozzled slurr* blackout blacked sloshed smashed bender binge
      wrecked legless steaming trolleyed buzzed drunken drunk paralytic locked langers stocious ossified bladdered merry squiffy headache banging puked sick`,
  },
  tobacco: {
    things: `
      cigarr* cigarill* piti pitis pitill* tabaco* tabaquito pucho* puchito* puro puros purito* faso fasos chicote* calada* caladita* pitada* vape* vaper* vapeo* nicotina liado
      truja* pielroja marlboro* camel lucky ducados fortuna winston chester* iqos snus heets shisha cachimba narguile
      cigarette* cig cigs ciggie* ciggy fag fags smoke smokes rollie* rolly durry durries dart darts nicotine pouch* tobacco baccy cigar* cigarillo* vape* vaping juul* elf elfbar* lost
      mary menthol* superking* benson* rothmans lambert mayfair amber leaf golden virginia drum woodbine* bidi* beedi* hookah zyn* snuff chew dip lucy loosie* stogie* drag drags puff*
      lungful* toke uno one`,
    around: `
      paquete* cajetilla* cajita mechero* encendedor* cerillas estanco* kiosco ceniza* cenicero* filtro* papel humo colilla* toba fumador* balcon ventana lighter* pack packs packet*
      ashtray* ash ashes butt butts stub stubs filter* rizla* papers smokers smoker shelter balcony window matches pod pods cartridge* carton twenty ten chain outside garage petrol`,
    doing: `
      fum* fume fumo fumando fumado fumamos encend* encendi vapee vapear vapeando vapeado liar lie liarme gorrone gorronee pegue chupe aspire smoked smoking vaped lit lighting light bummed
      cadged scrounged inhaled sparked rolled nicked pinched puffed dragged`,
    after:
      'huelo huele olor apest* tos toso tosiendo pecho pulmon* ahumad* smell* stink* stank reek* cough* lungs chest wheez* breath',
  },
  gambling: {
    things: `
      apuesta* apuestita* tragaperras maquina maquinas maquinita* ruleta* casino* bingo* poquer poker quiniela* loteria* rasca rascas rasquit* raspadit* caballos galgos cuota* combinada*
      pronostic* bet365 bwin betfair sportium codere luckia betsson caliente betano slot* tragamonedas parlay* blackjack chance baloto melate dados naipes cartas mus timba hipodromo carreras
      bet bets betting bookie* pokies pokie roulette scratch* scratchies scratchcard* horse horses dogs greyhound* odds accumulator* acca accas multi multis spin spins punt jackpot*
      paddy ladbrokes coral hill skybet draftkings fanduel sportsbet tab keno lotto lottery parley baccarat craps vegas crown crypto fruit machine* fruities euromillions prop handicap
      leg legs quinella trifecta`,
    around: `
      sueldo nomina paga alquiler renta ahorros prestamo credito tarjeta cajero deuda debo euros pesos soles pavos lucas mil cuenta saldo ficha fichas deposit* ingres* partido gol descuento
      salon locales wages salary rent savings loan overdraft card atm cash debt* owe quid pounds dollars bucks grand account balance chips stake* match game goal paycheck payday`,
    doing: `
      apost* aposte apostado jugue jugar jugado jugando perdi perdido perder gane recuper* recargue meti metido gambl* gambled punted spun spinning staked wagered lost lose losing won chased chasing
      deposited blew blown flutter`,
    after:
      'cero vacia pelado pelada ruina arruinad* tieso tiesa broke skint empty zero gone nothing left down minus red',
  },
  drugs: {
    things: `
      droga* coca cocaina raya rayas rayita* tiro tiros tirito* porro* porrito* canuto* peta petas petardo* maria marihuana mota hierba yerba hachis costo chocolate pasti pastis pastilla* pirula*
      speed mdma m eme cristal keta ketamina perico* farlop* farla merca faso fasos churro* toque toques bareto* bareta* paco piedra* basuco bazuco tussi tusi lsd tripi* acido* hongos setas popper*
      pase pases pasesito linea* gramo* pollo bolsita* heroina caballo metadona fentanilo benzo* trankimazin orfidal clonazepam rivotril tramadol codeina lexatin diazepam gomita* porrazo ganja weed
      joint* spliff* bong* dab dabs edible* gummy gummies coke charlie line lines bump bumps ket ketamine mandy molly pill pills acid tab tabs shrooms meth heroin fentanyl crack oxy* codeine xanax
      xanny* valium* adderall ritalin vicodin percocet* hash skunk dope doobie blunt* bowl brownie* zol nos balloons gear brown smack coco crystal ice ghb tina mcat speedball pingers pinga* caps vikes
      diazepam zopiclone`,
    around: `
      camello* dealer* dealers pusher jibaro gramo gram grams bag baggie* stash plug papel papelina pipa pipe foil aguja needle* needles syringe cuchara bano toilet cubicle rave after festival
      delivery baggy grinder wrap wraps key keys script prescription`,
    doing: `
      meti metido meterme esnif* consumi consumo consumir consumido fume fumado pille pillado pillar pinche pinchado inyect* coloque colocarme colocado snorted sniffed used using scored smoked rolled
      injected dropped popped railed swallowed toked dosed shot did bumped`,
    after: `
      colocad* colocon puest* fumad* pasad* emporrad* drogad* volando volad* pacheco trabad* drogo bajon mandibula high stoned baked wired tweaking comedown buzzing coming rolling gurning faded lit
      blazed nodding jaw flying`,
  },
  sweets: {
    things: `
      azucar dulce dulces dulcecit* chocolate* chocolat* choco* galleta* galletit* helado* heladit* tarta* pastel* bolleria bollo* donut* dona donas chuche* chuches gominola* gomita* gomitas caramelo*
      bombon* postre* churro* turron* nutella nocilla alfajor* magdalena* concha conchas pan dulce hamburguesa* pizza* patatas papas papitas frit* kebab* mcdonald* kfc atracon* flan* natillas arroz leche
      brownie* mazapan* croissant* cruasan* napolitana* palmera* ensaimada* roscon* torrija* bizcocho* cupcake* muffin* oreo* kinder kitkat doritos cheetos nachos hotdog salchipapa* empanada* pepsi
      coca fanta refresco* gaseosa* nata dulcedeleche medialuna* factura facturas chocotorta* cajeta tresleches milhoja* bunuelo* pionono picarones mazamorra sugar sweet sweets cake* cookie*
      biscuit* doughnut* donuts ice cream icecream candy candies lolly lollies choc* chocs snickers mars twix haribo* crisps chips pudding* pie pies cheesecake* fries takeaway* takeout maccas mcdonalds
      burger* pastr* soda* fizzy cola coke magnum* cornetto ben jerry tiramisu fudge toffee* custard trifle flapjack* waffle* pancake* crumble scone* jaffa* hobnob* digestives mcvities dairy milk
      milkshake* shake mcflurry frosting icing syrup honey jam jelly marshmallow* smores gulab jamun baklava cinnamon bun buns roll rolls eclair* pringles doritos cheetos noodle* wings nuggets dominos
      subway greggs sausage macaron* truffle* tim tams lamington* pavlova pavs skittles reeses jar tub`,
    around: `
      bolsa caja cajon bote tarro tarrina paquete despensa nevera kiosco panaderia pasteleria confiteria heladeria maquina rappi glovo supermercado envoltorio* migas cuchara tableta entera entero onzas
      bag box drawer jar tub tin packet wrapper* crumbs pantry fridge freezer cupboard bakery drive thru deliveroo uber eats doordash vending machine spoon fork whole entire family size sharing bar slice* slab`,
    doing: `
      comi comido comiendo comer comerme zamp* devor* trague tragado pique picado picoteando picotear merende desayune cene repeti lami engulli atraque baje ate eaten eating eat scoffed inhaled demolished
      devoured polished finished binged binge* binging snacked snacking stuffed wolfed grazed nibbled gobbled ordered hoovered licked dipped`,
    after:
      'llen* empach* barriga tripa estomago dolor hinchad* nausea* vomit* full sick stomach belly bloated ache crash jittery stuffed',
  },
  phone: {
    things: `
      movil moviles celular cel celu telefono* pantalla* insta instagram tiktok* tik tok twitter x facebook face feis youtube reel reels short shorts scroll* stories historias redes whatsapp juego juegos
      videojuego* jueguito* candy crush clash fortnite fifa play consola netflix series serie twitch noticias feed telegram pinterest threads vinted phone* screen* snap* snapchat reddit social media internet
      online wordle game games gaming xbox playstation ps5 switch steam roblox discord marketplace tinder hinge grindr bumble headlines news app apps notif* video videos ipad tablet laptop`,
    around: `
      cama almohada bateria cargador horas hora madrugada noche minutos bano vater wifi modo avion sofa bed pillow battery charger hours hour hrs hr minutes mins night 3am 2am toilet loo bathroom wifi flight
      mode sofa couch midnight until hasta evening sunday afternoon`,
    doing: `
      mire mirando vi viendo deslizando scrolle scrollee scrolleando enganch* pegad* instale reinstale descargue baje abri pase scrolled scrolling swiped swiping watched watching doomscroll* checked checking
      reinstalled redownloaded downloaded opened played playing lurked`,
    after:
      'ojos vista cuello pulgar dormi dormir sueno insomnio eyes thumb neck sleep slept asleep awake tired bleary',
  },
  porn: {
    things: `
      porno porn pornografia nopor* nofap paja pajas pajear* pajote gayola manuela chaqueta pun* punheta masturb* video videos videito* videitos onlyfans only fans pornhub xvideos hentai camgirl* webcam
      fap* fapped wank* site sites tube cam cams nudes nsfw erotica smut edging stuff things clips clip pics peliculas esos esas eso aquello`,
    around: `
      incognito pestana* pagina* web webs historial privado privada solo sola ducha bano portatil ordenador computadora navegador bloqueador filtro tab tabs history browser private alone laptop shower blocker
      vpn bathroom door locked lock pestillo cama bed wife mujer esposa racha streak counter contador`,
    doing: `
      vi viendo ver visto mire mirando mirar entre entrado busque abri cai caido recai falle hice toque tocarme watched looked looking viewed searched caved slipped relapsed gave fell edged jerked finished
      opened clicked binged peeked`,
    after: 'verguenza culpa asco vacio sucio sucia shame ashamed disgust* empty dirty guilty gross numb',
  },
  other: {
    things: `
      una unas padrastro* cuticula* pellejit* pelo pelos pestanas cejas costra* grano granos cafe cafes cafecito* cafetera cafeina espresso* cortado* capuchino* latte* energetica* energizante* monster
      redbull red bull zapatos zapatillas ropa vestido* bolso* chaqueta crema* camiseta* shein vinted amazon temu aliexpress zara ebay asos primark mercadolibre ex perfil carrito pedido* paquete* rebajas
      nail nails cuticle* finger fingers thumb* skin scab* hair eyelash* lashes eyebrow* spot spots coffee* caffeine flat americano cappuccino energy shoes dress dresses boots jacket coat handbag* bag bags
      parcel* lamp clothes sale outlet tkmaxx order him her exes profile carne queso bacon meat cheese steak`,
    around: `
      tarjeta cajas caja envio tienda centro comercial cesta sangre dedo dedos mano manos whatsapp mensaje* audio* llamada* numero card basket cart checkout delivery store shop mall blood hand hands text texts
      message* call voice note number credit klarna parcel box boxes receipt`,
    doing: `
      mord* comi comido comerme arranqu* arranc* rasque rasqu* compre comprado comprar comprando pedi gaste gastado escribi escrito escribirle llame llamado llamar bloque* desbloque* stalke* mire grit* tome bebi
      bit bitten biting chewed chewing picked picking pulled pulling pluck* gnaw* scratched bought ordered shopped spent purchased texted messaged called rang phoned unblocked stalked emailed yelled shouted
      screamed snapped drank`,
    after:
      'sangr* raw bleeding bled stumps stubs sore jittery palpit* taquicardia bald calva shaking insomnio arrepent* regret* maxed',
  },
} satisfies Record<string, { things: string; around: string; doing: string; after: string }>;
