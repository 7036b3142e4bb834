/*
 * Holds the vocabulary for telling from a food's name what it may contain; it is data alone, and
 * no matching is done here. Each content has its own pair of lists, so one name can be cleared of
 * one thing and still carry another: "leche de almendra" fits a longer free name under milk
 * through PLANTA, while "almendra" still stands under nuts. Capital words inside the lists are
 * plain text to the compiler, so renaming a key of the groups means changing the lists by hand
 * too. The words that work from beside a food are kept apart, with the contents they take away.
 */
import type { RestrictionKey } from './restrictions';

/** What a food may have that somebody has to avoid. Alcohol is on its own, because drinks go without it. */
export const CONTENTS = [
  'gluten',
  'lactose',
  'milk',
  'nuts',
  'shellfish',
  'eggs',
  'pork',
  'fish',
  'soy',
  'sesame',
  'mustard',
  'celery',
  'lupin',
  'sulphites',
  'pregnancy',
  'alcohol',
] as const satisfies readonly (RestrictionKey | 'alcohol')[];
/**
 * The union is read off the array, so the two can't drift apart. A new entry there has to be a
 * RestrictionKey or "alcohol", and `FOODS` then stops compiling until it has both `has` and `free`
 * for it; an empty `free` will do, as with celery. Lactose is the one member `FOODS` leaves out,
 * but it has to stay in the union because `BESIDE` takes it away by itself: "leche deslactosada"
 * meets a row that names lactose and not milk, so the milk found through "leche" is left standing.
 */
export type Content = (typeof CONTENTS)[number];

/**
 * The foods that the app warns of, by what they have, and their harmless neighbours: "leche" has milk, "leche de coco"
 * doesn't. The longer name decides. Write them in the singular and without accents; "(a/b) c" is "a c" and "b c". A
 * name after "^" counts only where a name begins: "dorada" is a fish, but not in "cebolla dorada". A word in capitals is
 * one of the `GROUPS` below. What has several of them stands in `dishes.ts`.
 */
export const FOODS: Record<Exclude<Content, 'lactose'>, { has: string; free: string }> = {
  gluten: {
    has: `
      (calamar/boqueron/pescado/gamba/chipiron/choco/rape) a la andaluza,
      (cheese/ham/crusty/bacon/sausage/white/brown/tuna) cob, (coco/choco) pops,
      (crispy/crunchy/coated/southern fried/popcorn/panko/crumbed) (chicken/fish/prawn/prawns/cod/shrimp/
      turkey/wings/strips/tofu), (deep fried/salt and pepper/crispy fried) (squid/calamari/crab/prawn/king
      prawn/shrimp/oyster/chicken/shredded chicken/chicken wings/beef/ribs/spare ribs/wings/tofu/fish),
      (meatball/italian/ham/turkey) grinder, (mushroom/vegetable/cheese and onion/steak) slice,
      (pollo/pescado/alitas/ tiras de pollo/pechuga/langostino/langostinos/camaron/camarones)
      (crujiente/crujientes/crocante/ crocantes/crispy/broaster), 9 de oro, ^calado, ^canelones, ^catalinas,
      ^dobladas, ^dobladitas, ^flauta de (jamon/queso), ^liberales, ^mallorcas, ^marranitos, ^orejitas,
      ^picos, ^suizo, ^tosta, ^tostada, ^tostado, ^tunjas, ^wawas, acemas, acemita, acemite, acini di pepe,
      aglio e olio, ai funghi, alcuzcuz, alphabet soup, alphabetti, andrajos, anelli, angel hair, anpan,
      arepa andina, arrabbiata, arrabiata, artiach, atora, atta, avena, bagel, bagley, baguete, baguette,
      bakmi, bannock, bao, baozi, bap, bara brith, barley, barm, barmbrack, barquilla, barquillo, barra
      rustica, barritas marinela, bavette pasta, beigel, berenjena con miel, betty crocker, bhaji pav,
      bhatura, bhature, bialy, biang biang, bica gallega, bigoli, bimbo, birote, biscoff, biscote, biscuit,
      bisquick, blancaflor, bloomer, bocabits, bocadillo, bocadito, bocata, bocatin, bolillo, bollo, bovril,
      boxty, bran, bread, breadcake, breadcrumb, breadstick, bretzel, brezel, briouat, brown sauce,
      bruscetta, bruschetta, brusqueta, bucatini, bulgar, bulghur, bulgur, bun, bunny chow, bunyol, burger,
      burgol, burrita, burrito, butty, cabellitos, cabello de angel, cacetin, campanelle, campechanas,
      canape, canelitas, cap n crunch, capellini, captain crunch, casarecce, caserecce, cavatappi, cavatelli,
      cebada, centeno, cereal, cerealitas, chaat, chacarero, chalupa, champon, chamuco, chapalele, chapata,
      chapati, chapatti, cheerios, chex mix, chip shop curry sauce, chipaca, chocapic, choco krispies,
      chumbeque, churrasco (italiano/palta/completo/queso), churro, chusco, ciabatta, cigarrillo ruso, coca
      de (llardons/vidre/forner/sant joan/san juan), coca de (verduras/cebolla), coca de trempo, cocoa
      krispies, cocoles, codito, colines, colizas, comapan, conchiglie, coques, corn flake, cornflake, cous
      cous, couscous, coyota, cracker, crackets, cracotte, craker, cremona, criollita, crispbread, crostata,
      crostini, crostino, crostoli, croute, crouton, crumb, crumbed, crust, cruton, cuca colombiana, cucas,
      cucurucho, cuetara, cup a soup, curiously cinnamon, curly fries, curry puff, cuscus, cuzcuz, delicia de
      pollo, dieta de pollo, ditalini, dobladita, domplin, domplina, don satur, don vicente, doner, donner
      meat, dough, ducales, dumpling, duncan hines, durum, ebly, einkorn, elephant ear, emmer, empanada,
      empanadilla, emparedado, escana, escanda, esfiha, espageti, espagueti, espaguetti, espelta, espirales
      (tricolor/de pasta/integrales/con), estrellitas, fajita, farfalla, farfalle, farina, farinata de trigo,
      farro, farton, fatay, fatayer, fattoush, fettuccine, fettuccini, fetuccine, fetuccini, fideo, fig
      newton, figacita, figaza, figazza, fillo, filo, fingers de pollo, flatbread, flautita, flour, focaccia,
      fogassa, fogaza, fontaneda, foratini, fray bentos, freekeh, fregola, french dip, french fries coated,
      frikeh, frolita, froot loops, frosted flakes, frosties, frutigran, frybread, fugaza, fusili, fusilli,
      gabardina, gacha manchega, gachas, gachasmigas, galianos, galleta, gamesa, garganelli, gazpacho manchego, gemelli,
      ginger nut, ginger snap, gingerbread, gingernut, gingersnap, ginsters, gliadin, gliadina, gluten,
      glutenin, glutenina, gnoqui, gofio, golgappa, gordita de azucar, goujon, graham, grape nuts, gravy,
      gretel (galleta/galletas), grisin, grissini, grissino, gullon, gurullos, habaneras, hallulla,
      hamburger, hamburguesa, harcha, hardtack, harina, herpos, hoagie, hogarenas, hogaza, hojaldrada,
      hojaldrado, hojaldre, hordein, hordeina, hordeum, hostia, hotdish, hotteok, hovis, hp sauce, injera,
      jachnun, jalebi, jamaican patty, jarabe de cebada, jiffy mix, kalguksu, kamut, karamandunka, kebab,
      kebap, kebbe, keebler, khorasan, kibbe, kibbeh, kipe, kipferl, kluski, knackebrod, knish, knodel,
      knoedel, kolach, koshari, krispis, krusteaz, kubbe, kushari, laffa, lagrima de pollo, lagrimitas de
      pollo, larpeira, lavash, librito de grasa, licorice, linguine, linguini, liquorice, llonguet, loaf,
      loaves, lokma, lomito, lucchetti, lumaconi, lumpiang, macaroni, macarron, macucas, mafalda, mafaldine,
      maftoul, maida, malawach, mallorca con (jamon/queso), malloreddus, malt, malt o meal, malta, malteado,
      malted, maltodextrina de trigo, mandazi, mandu, manicotti, mantou, marranito de piloncillo, marraqueta,
      martabak, masa, matarazzo, matza, matzah, matzo, matzoh, medallon de pollo, media tarde, mee goreng,
      melba, melonpan, merengadas, mi goreng, miga de pan, migas, milanga, mini cheddars, miniburger,
      minihamburguesa, minon, misal pav, mitraillette, mixto con huevo, mixto de jamon, mogolla, molde
      integral, mollete, montadito, mostaccioli, mostachol, mostachole, msemen, murtabak, namkeen, neula,
      neules, noodle, nugget, nuguet, oat, oatcake, oatmeal, oatmilk, oblea, ochio, ojaldre, orecchiette,
      oreja, orzo, pa amb tomaquet, paccheri, packet soup, pajeon, palmerita, pambacito, pan, pan liberal,
      panackelty, panda express, pandesal, panecillo, panecito, panini, panino, panko, pantruca, pantumaca,
      panzanella, pappa al pomodoro, pappa pomodoro, paratha, parker house, parotta, party rings, pasta,
      pastel, pastie, pastina, pastry, pasty, patita de pollo, pav bhaji, paxo, pebete, pelona, pene rigate,
      penne, pepa de membrillo, pepito, pepperidge farm, percheron, phyllo, picaron, picatoste, pici, pie,
      pillsbury, pita, pitta, pony malta, poori, porra, porridge, portenitas, prepizza, prestino, pringles,
      ptitim, puerquito de piloncillo, pulguita, pumpernickel, puri, pyzy, quaker, quibbe, quibe, quifaro,
      quipe, radiatori, ready brek, rebanada, rebozador, red vines, regaliz, regana, rice a roni, rice
      krispies, rich tea, rigatone, rigatoni, risoni, ritz, roll, rosquilleta, rotelle, roti, rotini, rowie,
      rumali, rusk, rye, ryvita, saladitas, saltena, saltin, saltinas, saltine, salvado, sambusa, samoosa,
      samosa, sando, sanduche, sanduchon, sandwich, sandwichon, sandwish, sanguche, sanwich, schiaffoni,
      scon, scotch broth, secale, seitan, self raising, selz, semita, semmel, semola, semolin, semolina,
      seviyan, sfiha, shake n bake, shawerma, shawurma, shreddies, singing hinny, slider, sloppy joe, soba,
      soda field, somen, sooji, sopa de (fideo/fideos/letras/estrellitas/letritas/municion/ pasta/coditos),
      sopa de letra, sopa de sobre, sopa seca, sopaipa, sopaipilla, sopapilla, soreen, soumen, sourdough,
      spag bol, spaghetti, spaghettini, spaghettoni, spagueti, spaguetti, special k, speculoos, spelt, steak
      and kidney pudding, stelline, stottie, stotty, stove top, strozzapreti, sub, sugar cone, sugar puffs,
      sujebi, suji, sun chips, sunbites, sunchips, supernoodles, tabbouleh, tabouleh, tabouli, tabule,
      tabuli, taco bell crunchwrap, tagliatele, taglierini, tagliolini, talarin, tallarin, talo, tanta wawa,
      telera, terrabusi, thin mints, tigelle, tirabuzon, toast, torta, tortell, tortiglioni, tortilla de
      rescoldo, tortillita de camaron, tosh, trahana, traviata, trefoils, trigo, trigo mote, triguillo,
      triscuit, triticale, triticum, trofie, tsingtao, tsukemen, tsukune, tubetti, tuc, twiglets, twizzlers,
      udon, ulpo, upma, vada pav, vegemite, vermicelli, vetkoek, virote, vitina, vollkornbrot, wafer, wasa,
      weetabix, weetos, wheat, wheatgerm, whole grain, wholegrain, wholemeal, wholewheat, whoopie, wrap,
      yanikeke, yaniqueque, youtiao, zucaritas, zwieback`,
    free: `
      (caesar/cesar) (dressing/sauce), (salsa/aderezo/alino) cesar,
      (aceite/pasta/crema) de (sesamo/oliva), (aji/aji amarillo/aji
      panca/ajo/achiote/chile/rocoto/guayaba/tamarindo) en pasta, (espagueti/fideo/tallarin/noodle/cinta) de
      (calabacin/zucchini/zapallito/pepino/calabaza),
      (harina/almidon/fecula/fideo/noodle/pasta/tortilla/masa/copo/
      tallarin/macarron/espagueti/penne/fusilli/salvado/gacha/papilla) de GRANO, (kitchen/toilet) roll,
      (konjac/shirataki/kelp/glass/cellophane/zucchini/courgette/bean thread/sweet potato/mung bean/ rice)
      noodle, (rice/corn/lentil/flaxseed/seed) (cracker/thin/puff/crispbread), (rice/corn/lentil/potato)
      cake, (sweet potato/white rice/brown rice/red lentil/black bean/ glutinous rice)
      (flour/noodle/pasta/vermicelli/penne/fusilli), (tortita/torta/tostada/galleta/bollo/ cracker) de
      (maiz/arroz/yuca/choclo/elote/lenteja), GRANO (noodle/pasta/tortilla/starch/penne/fusilli/
      spaghetti/vermicelli/flour/bran/porridge), a pie, albondigas sin pan, arroz (de/para) sushi, baking
      pan, beef burger, bollo de (maiz/mazorca/yuca/angelito), bollo limpio, bubble wrap, bunless burger,
      burger patty, burrito bowl, cabello de angel en almibar, cana de (azucar/lomo/bambu/pescar), carne
      (de/para) hamburguesa, cauliflower (pizza/crust/rice), cauliflower pizza, cerveza de (jengibre/raiz),
      cling wrap, concha de (abanico/mar/nacar), concha negra, corn dumpling, crustless quiche, cuerno de
      chivo, de pie, dulce de cabello de angel, fajita bowl, farina de mandioca, farina de yuca, fish pie
      mix, flourless (cake/brownie/chocolate cake), frito pie, fruta de pan, fruta del pan, frying pan,
      ginger ale, ginger beer, glass noodle, gofio de (maiz/millo), grinder de (cafe/pimienta), hamburguesa
      al plato, hamburguesa de (ternera/pollo/pavo/vacuno/cerdo/lentejas/buey), hamburguesa sin pan, harina
      de (trigo sarraceno/pescado/sangre/hueso/insecto/nopal/chufa/elote/
      altramuz/altramuces/lupino/cacahuate/cacahuete/mani), harina de choclo, harina pan, in a pan, in the
      pan, injera de teff, jarabe para (panqueque/hotcake), lettuce wrap, levadura de cerveza, loo roll,
      macaron, masa de tamal, masa harina, masa madre sin gluten, masa para (tortillas/arepas/tamales), migas
      de (atun/bacalao/cangrejo/merluza/salmon), oreja a la gallega, oreja a la plancha, oreja adobada, oreja
      de (cerdo), oreja en salsa, oreja guisada, pan (fried/seared/roasted/frying/fry/sear/juices/sauce), pan
      con tapa, pan de azucar, pan de bono, pan de cazon, pan de choclo, pan de gamba, pan de higo, pan de
      mono, pan de queso, pan de yuca, pancake syrup, pancita, pasta agridulce, pasta de
      (tomate/cacao/datil/datiles/sesamo/aji/anchoa/anchoas/almendra/almendras/avellana/avellanas/
      curry/miso/dientes/tamarindo/tahini/aceituna/aceitunas/guayaba/pistacho/azucar/mole/achiote/chile/
      chiles/ajo/jengibre/vainilla/frijol/membrillo/camaron/cacahuate/ciruela/higo/mani), pasta de modelar,
      pasta de tofu, pasta dental, pasta dentifrica, pastel azteca, pastel de (elote/papa/papas/choclo/yuca/
      patata/pescado/atun/cabracho/cabrarroca/verduras), pastel de jaiba, patty pan, picos de europa, pie de
      (cerdo/cordero/ternera/atleta), pincho de (tortilla/pollo/gambas/fruta), pintxo de tortilla, plastic
      wrap, pollo frito con harina de maiz, porridge de arroz, quiche sin masa, quinoa porridge, rabas sin
      harina, rice porridge, roll on, root beer, salsa de soja sin trigo, seed cracker, sheet pan, sirope
      para tortitas, spaghetti squash, sushi rice, sushi sin gluten, tamale pie, tarta de santiago, torta de
      (queso), torta de la serena, torta de papas, torta del casar, torta espanola, tostada (de
      maiz/raspada/horneada de maiz), tostada de arroz, tostada de ceviche, tostada de pollo, tostada de
      tinga, tostadas (charras/de tinga), tostadas charras, tostado de cacahuate, tostado de maiz, trigo
      sarraceno, vermicelli de arroz, wrap de lechuga, zucchini noodle`,
  },
  milk: {
    has: `
      (con/y/cubierto de/banado en/bano de/tableta de/barra de/salsa de) chocolate, (root beer/coke/coca
      cola/beer) float, (salted/soft/milk/chewy) caramel, 100 grand, 3 musketeers, 99 flake, ^ambrosia,
      ^chilaquile, ^cortadito, ^cortado, ^lagrima, ^lancashire, ^mahon, ^manjar, ^mato, ^roncal, ^submarino,
      a la florentina, actimel, activia, adobera, aero (bar/chocolate/mint/bubbles), affogato, after eight,
      afuega l pitu, afuegal pitu, ajiaco, alfredo, aligot, alla fiorentina, alla vodka, alpina, alpinette,
      alpinito, alpura, alqueria, ambrosia rice, american single, american slices, angel delight,
      appenzeller, arepa boyacense, arepa de choclo, arequipe, arroz zambito, artichoke dip, arzua, asadero,
      asiago, atole, avena colombiana, avena cubana, ayran, baby bel, babybel, bananita dolca, barfi, batida
      de (mamey/lechosa/papaya/guineo/zapote/fresa/trigo/guanabana/nispero), batido, batifrut, beaufort,
      beijinho, bel paese, benecol, betalactoglobulina, beurre, bifidus, biscuit tortoni, blancmange, blanco
      y negro, blizzard (oreo/reeses), blue bell, bocconcini, bombon, bon yurt, bonle, bonyurt, borani,
      borscht, bounty (bar/chocolate), boursin, brie, brigadeiro, brillat savarin, brunost, bubulubu, bulgaro
      de leche, bulgaros, burbujas jet, burfi, burgo de arias, burrata, burratina, burro e salvia, burro
      fuso, butter, buttered corn, buttered peas, buttered popcorn, buttered vegetables, butterfat,
      buttermilk, butteroil, butterscotch, caboc, cabsha, cacaolat, cachapa, cacik, caciocavallo, caciotta,
      cadbury, caerphilly, cafe bombon, cafe cortado, cafe lagrima, cajeta, cal c tose, caldo tlalpeno,
      camembert, camenbert, cantal, cappuccino, caprese, capuccino, capuchino, capucino, caramel
      (sauce/apple/bar/slice/popcorn/ice cream/shortbread/pudding/ cream/candy/custard), caramel freddo,
      carlos v, carnation (milk/evaporated/condensed/caramel), casancrem, casein, caseina, caseinate,
      caseinato, casin, cathedral city, catupiry, cebreiro, central lechera, chaas, chamyto, chanco,
      chandelle, chantilli, chantilly, chantipak, chantypak, chaource, chedar, cheddar, cheese, cheeseboard,
      cheestrings, cheesy, cheeto, cheez whiz, cheeze, cherries jubilee, cheshire, chetos, chhaas, chhena,
      chicha de arroz, chicha venezolana, chicken florentine, chicken supreme, chilaquiles, chizitos,
      chobani, choco blanco, chocolate (bar/sauce/chip/covered/coated), chocolate a la taza, chocolate
      abuelita, chocolate buttons, chocolate caliente, chocolate orange, chocolate truffle, chocolate turin,
      chocolisto, chocolisto con leche, chocomil, chocomilk, chongos zamoranos, cindor, clabber, clotted, co
      jack, coffee mate, coffeemate, cofler, cojack, colanta, colby, colcannon, colun, comte, con pure,
      conejito turin, conejo gales, cool whip, copa de chocolate, cotija, cottage, cream, creamed corn,
      creamed spinach, creamer, creamsicle, creamy, crema, creme, cremosa, cremosita, cremoso, crescenza, cri
      cri, crowdie, crunchie, cuajada, cuark, cuartirolo, curd, curly wurly, dahi, dairy, dairy queen,
      dairylea, dambo, danet, danette, dannon, danone, danonino, danup, dauphinoise, dolca, donofrio, doogh,
      doritos, doritos locos, double gloucester, dubliner, dulce cortado, edam, el caserio, elmlea, elotes,
      emental, emmental, emmenthal, emparmesanado, enchilada, enfamil, enfrijolada, ensalada capresse,
      ensalada griega, ensure, entomatada, entrepinares, epoisses, estrogonof, fage, fairlife, faisselle,
      feta, filadelfia, filmjolk, finlandia (light/clasico/untable/queso), flat white, fondue, fontina,
      formaggio, formula infantil, frangollo, frappe, frappuccino, frapuccino, frapuchino, fromage, froyo,
      frubes, fudge, fudgesicle, funyuns, galao, galaxy (chocolate/caramel/ripple/minstrels), galaxy bar,
      ganache, ganashe, garcia baquero, garrotxa, gauda, ghee, gjetost, go gurt, gogurt, gouda, grana padano,
      granita con panna, grasa butirica, graten, gratin, gratinada, gratinado, graviera, greek salad, gruyer,
      gruyere, h4511, h4512, half and half, half half, halloumi, haloumi, halumi, havarti, haydari, hershey,
      horiatiki, hot choc, hot chocolate, hot cocoa, huancaina, huarache, humita, ibores, idiazabal, ilolay,
      infant formula, iogurt, jamoncillo, jarlsberg, jet chocolate, jocoque, junket, kadhi, kashk, kasseri,
      kaymak, kefalotyri, kefir, khoya, kinder, kiri, klim, klondike, knickerbocker, kraft single, kumis, la
      paulina, la vaca que ria, laban, labneh, lacasito, lactaid, lactalbumin, lactalbumina, lactea, lacteo,
      lactitol, lactoalbumina, lactoferrin, lactoferrina, lactoglobulin, lactoglobulina, lactonesa, lactosa,
      lactose, lactoserum, lactosuero, lactulosa, lactulose, lagrima de cafe, lait, laive, lala, land o
      lakes, lassi, latte, latticini, laughing cow, lebneh, leche, lechera, leek and potato soup, leerdammer,
      leite, licuado, limburger, livarot, loaded baked potato soup, locro de papa, locro ecuatoriano, lomo a
      la pimienta verde, lonchas fundir, loncoleche, lurpak, m ms, maasdam, macchiato, machiato, mahalabia,
      majorero, makhani, malai, mamia, manchego, mandoca, manjarate, manjarblanco, manouri, mantecado de
      (vainilla/fresa/chocolate/coco), mantecoso, manteiga, mantekilla, mantequila, mantequilla, mars bar,
      masala chai, mascarpon, mascarpone, mashed potato, mazamorra antioquena, mbeju, mel i mato, melanzane,
      mendicrim, merengada, micellar, milk, milk duds, milkaut, milkfat, milkshake, milky way, milkybar,
      mimolette, mini milk, minstrels, mizithra, moca, mocaccino, mocachino, mocha, mokaccino, monster munch,
      monterey jack, morbier, morir sonando, movie popcorn, mozarela, mozarella, mozzarela, mozzarella, mr
      whippy, muenster, muhallebi, muller corner, muller light, munch bunch, munster, musarela, muscle milk,
      muzarela, muzza, muzzarella, nacho, nacho fries, nata, nesquick, nesquik, neufchatel, nido, nutrileche,
      obleas, oikos, onion dip, onken, orange julius, ossau iraty, paipa, paleta de (crema/leche/vainilla),
      panacota, panacotta, paneer, panir, pannacotta, paprikash, parm, parmentier, parmesan, parmesana, parmesano,
      parmigiana, parmigiano, pategras, payoyo, pecorino, pediasure, pepper jack, peppercorn sauce,
      peralzola, permeado de suero, petisuis, petit de fresa, petit suisse, petits filous, philadelphia,
      pirate s booty, pirates booty, pollo a la normanda, pollo tandoori, pont l eveque, port salud, port
      salut, posset, postre martin fierro, postre vigilante, postrecito, premier protein, primula
      (cheese/spread), protein shake, proteina de suero, proteinas del suero, provola, provoleta, provolone,
      puleva, pure de papa, pure de patata, quark, quattro formaggi, quavers, queijo, quesabirria,
      quesadilla, quesadillo, queso, queso con dulce, queso fundido, queso mahon, quesuco, quillayes, rabri,
      raclette, raita, raja poblana, rasgola, rasgulla, reblochon, recaldent, red leicester, reddi wip, redi
      whip, regeneris, reggiano, requeijao, requeson, rice krispies square, ricota, ricotta, rikota,
      risketos, risoto, risotto, rissoto, robiola, rocklets, rolo, rosogolla, rulo de cabra, rumbledethumps,
      saga blue, saganaki, sage derby, sahlab, saint nectaire, saint paulin, salsa a la pimienta, salsa de
      pimienta, san simon, sancor, sandesh, sardo, sargento, sauce normande, sauce supreme, scalloped potato,
      scamorza, serenisima, serenito, shake de chocolate, shamrock shake, shimy, shrikhand, shropshire blue,
      siete cueros, similac, simplesse, skyr, slim fast, smartfood, smarties, smetana, soft serve, solero,
      solterito, sopa azteca, sopa de tortilla, sopa poblana, sopa tarasca, sopa tlalpena, sope, soprole,
      spinach artichoke, spinach dip, stinking bishop, stracchino, stracciatella, straciatella, stroganof,
      stroganoff, stroganov, strogonoff, suero atollabuey, suero costeno, suero en polvo, suero hidrolizado,
      suero lactico, sutlac, swiss miss, taco dorado, taleggio, tandoori chicken, tete de moine, tetilla,
      thai tea, tholem, three musketeers, tikka, tillamook, tilsit, tlayuda, toddy, tofe, toffee, tostada de
      tinga, tranchete, tranchette, tregar, trencito, tronchon, trufa de chocolate, tvorog, twirl, tybo,
      tzatsiki, tzatziki, utterly butterly, vaca que rie, vacherin, vascolet, vauquita, veloute, velveeta,
      vichisoise, vichissoise, vichyssoise, viili, wendys frosty, wensleydale, werther, wey protein, whey,
      whipped topping, white chocolate, wispa, wotsits, yakul, yakult, yarg, yeo valley, ymer, yoghito,
      yoghourt, yoghurt, yogourt, yogur, yogurisimo, yogurt, yogurth, yomi, yoo hoo, yoplait, yorkie, yox,
      zamorano`,
    free: `
      (apple/body/cookie/cocoa/cacao/shea/mango/pumpkin) butter, (butter/lima) bean,
      (dark/plain/bittersweet/semisweet/baking/unsweetened/vegan) chocolate,
      (frijol/frejol/judia/poroto/alubia) (mantequilla/manteca), (hand/face/shaving/sun/
      body/foot/eye/night/shoe/barrier/nappy/hair) cream, (jif/skippy/peanut butter/almond butter) creamy,
      (latte/cappuccino/coffee/tea/chai/flat white/ macchiato/mocha/porridge/smoothie/milkshake) with PLANTA
      milk, (latte/capuchino/cappuccino/cafe/ cortado/macchiato/flat
      white/mocha/te/chai/batido/licuado/arroz) (con/de) (leche/bebida) (vegetal/ de PLANTA),
      (leche/bebida/nata/queso/crema/mantequilla/manteca/grasa/yogur/helado/mozzarella) vegetal,
      (leche/nata/queso/quesito/crema/mantequilla/manteca/requeson/latte/parmesano) de PLANTA,
      (leche/queso/yogur/crema/nata/helado) (a base de/de bebida de/de leche de) PLANTA, (mantequilla/crema)
      de PLANTA (cremosa/suave/crujiente), (oat/soy/soya/almond/coconut/cashew/rice/pea/hemp/barista)
      (yogurt/yoghurt/latte/cappuccino/macchiato/flat white/milkshake/creamer), (plant/nut/seed/non
      dairy/plant based/ sunflower seed/pumpkin seed/tiger nut) (milk/yogurt/cream/cheese/butter/creamer),
      (rice/corn/oat/fish/crab/potato) cake, (yogur/yogurt) de (soja/soya/avena/almendra/anacardo), PLANTA
      (milk/cream/butter/cheese/mylk), PLANTA milk (latte/cappuccino/flat white/ yogurt/macchiato/chai
      latte/chai/ice cream/porridge/smoothie/hot chocolate), ambrosia apple, batido de (frutas/agua/proteina
      vegetal), bean curd, black pudding, butter lettuce, chocolate
      (negro/amargo/puro/fondant/semiamargo/bitter/dark/70/72/75/80/85/90/99), cleansing milk, cortado
      (en/a/por/fino), cream cracker, cream of (tartar/coconut/wheat/rice), cream soda, creamy PLANTA, crema
      (hidratante/solar/corporal/facial/antiarrugas/dental/depilatoria/balsamica/ de manos/de dia/de noche/de
      afeitar/de zapatos/para zapatos), crema de (cacahuate/cacahuete/mani/
      cacao/manos/dia/noche/marron/castanas/sesamo/tahini/datiles/balsamico/vinagre/calzado/membrillo), crema
      para (rozaduras/manos/pies/afeitar/zapatos), custard apple, diente de leche, head cheese, lagrima
      (artificial/artificiales), lagrima de pollo, lagrimas de pollo, lancashire (hotpot/hot pot), leche
      (corporal/limpiadora/hidratante/de magnesia/de tigre/solar/desmaquillante), leche de pantera, mahon
      clavos, manteca (vegetal/iberica/colorada), manteca de (cerdo/cacao/karite/mani/cacahuate/
      cacahuete/coco/palma/chancho/puerco/pato), mantequilla de (cacao/karite/manzana/semilla de girasol),
      milk of magnesia, milk thistle, pancake syrup, papa mantequilla, pez mantequilla, plant milk latte,
      pure de (calabaza/zanahoria/tomate/manzana/garbanzos/frutas/boniato/verduras/aguacate/guisantes), queso
      de (cerdo/puerco/chancho/cabeza), saba banana, steak and kidney pudding, white pudding`,
  },
  eggs: {
    has: `
      (sweetcorn/sweet corn) soup, (tacu tacu/lomo/churrasco/bistec/arroz) montado, a caballo, a lo pobre,
      aioli, ajja, ajo arriero, ajoaceite, ajolio, albumen, albumin, albumina, ali oli, alioli, all i oli,
      allioli, arroz a la cubana, arroz mixto, avgolemono, baconnaise, balut, benedict, blanquillos,
      capuchina, causa (limena/rellena/de atun/de pollo), chakchouka, chovi, chupe de queso, clara
      (pasteurizada/pasteurizadas/montada/en polvo/ liquida/batida), claras, cloud bread, cocada, conalbumin,
      conalbumina, coronation chicken, crab salad, creme caramel, desayuno tipico, e1105, egg, egg cups,
      eggy, ensalada de col, ensalada de gallina, ensalada de papa, ensalada de patata, ensalada de pollo,
      ensalada rusa, esponjado de curuba, espumilla, foo young, fu yung, glasa real, gribiche, guevo, gyeran,
      hellmann s, hellmanns, huevina, huevo, huevo moll, kewpie, kuku sabzi, lengua a la vinagreta, ligeresa,
      lisozima, livetin, livetina, lysozyme, macaroni salad, macaroon, mahonesa, marie rose, marshmallow
      fluff, matambre, mayo, mayoketchup, mayonaise, mayonesa, mayoneza, mayonnaise, menemen, merengon,
      merengue, meringue, mil islas, miracle whip, mirza ghasemi, montecado, oeuf, ojja, olivier, omurice,
      ovalbumin, ovalbumina, ovoalbumina, ovoglobulin, ovoglobulina, ovomucin, ovomucina, ovomucoid,
      ovomucoide, ovoproducto, ovos, ovotransferrin, ovotransferrina, ovovitelina, ovovitellin, pan de horno,
      papa rellena, papa rota, pastel de papa, pastel de pollo, patata rota, patatas a la importancia,
      perico, picadillo andaluz, piperade, piperrada, polvorosa, ponche romano, quesillo venezolano, quindim,
      quorn, reina pepiada, revueltillo, revuelto, royal icing, russian salad, salpicon de ave, salpicon de
      pollo, salsa (holandesa/bearnesa/tartara/golf/rosa), salsa andaluza, salsa cocktail, salsa ligera,
      salsa rosada, salsa samurai, salsa tartare, scramble, scrambled, shakshouka, shakshuka, strapatsada,
      suspiro, tamago, tamagoyaki, tartar sauce, tartare sauce, tocinillo, tocino de cielo, tomate relleno de
      atun, tortilla, tortilla de, uevo, vitelina, vitellin, yema, yemita, zarangollo`,
    free: `
      (chocolate/easter/vegan/fake) egg, (flour/corn/wheat/wholemeal/spinach) tortilla,
      (rice/corn/oat/potato) cake, (rice/tapioca/chia/black/white/steak and kidney) pudding, black pudding,
      cake de arroz, cervezas claras, concha (negra/de abanico/de mar), corn cake, custard apple, custard
      powder, de mayo, egg replacer, fresh pasta sauce, grilled chicken salad, huevo (vegano/sorpresa), huevo
      de (chocolate/pascua), huevo kinder, kinder egg, masa de tortilla, oat cake, pancake syrup, pastel de
      papa sin huevo, potato cake, revuelto de tofu, rice cake, scrambled tofu, sopa de tortilla, sushi de
      (aguacate/pepino/verduras), tofu revuelto, tofu scramble, tortilla (chip/wrap/soup/press), tortilla de
      (maiz/trigo/harina/arroz/avena/espelta/ centeno/nopal/nopales/garbanzo/garbanzos/yuca/harina de
      trigo/harina de maiz), tortilla integral, tortillas, tortitas de (arroz/maiz), waffle fries, waffle
      iron, white pudding, yema de (esparrago/esparragos/dedo)`,
  },
  nuts: {
    has: `
      ^manises, ^sublime, acaju, alaju, alcahue, alcayoiba, alfajor de medina, alfocigo, alfoncigo,
      alfonsigo, alhocigo, alloza, almendra, almendrada, almendron, almendruco, almond, almondine, amandine,
      amarettini, amarguillo, amendoa, amendoim, amlou, anacardium, anacardo, arachis, avela, avellana,
      badrijani, bang bang, beechnut, bertholletia, bliss ball, bolita energetica, botana mixta, botana
      surtida, brazils, brittle, buckeye candy, cacaguate, cacague, cacahuate, cacahue, cacahuet,
      cacahuetada, cacahuete, cacahuey, caju, cajuil, cajuzinho, calbote, calcots, calisson, candlenut,
      carya, cascaruja, cashew, castagnaccio, castana, castanha, catania, catanies, caujil, cayu, chestnut,
      chikki, chironji, chocolate ibarra, chocolate mayordomo, churchkhela, cobnut, coquito de brasil,
      corylus, cracker jack, crema di nocciole, creme de marrons, crocante, crocanti, crocanty, date ball,
      delicia turca, dom rodrigo, domoda, encacahuatada, encacahuatado, energy ball, erdnuss, espinaca a la
      catalana, fesenjan, fesenjoon, filbert, fruto de cascara, fruto seco, frutos con cascara, gado gado,
      garapinada, garapinado, garrapinado, gazpacho blanco, georgalos, gevuina, gianduiotti, gianduiotto,
      gloria de (linares/nuez), goober, groundnut, guirlache, guylian, haselnuss, hazelnut, hickory,
      inchicapi, jif, juglans, juvia, kaju, kind bar, krokant, lara bar, larabar, lokum, maafe, macadamia,
      mafe, mandel, mandorla, mani, manicho, manisero, mantecol, maranon, marcona, marron glace,
      marzipanbrot, mazamorra cordobesa, menjar blanc, merei, merey, mughlai, muhamara, nakd, nocciola,
      nocciole, nogal, noisette, nougatine, noz pecan, nucato, nuececita, nuegado, nues, nuez, nut, nutty,
      orgeat, pacana, pacoca, pajuil, palanqueta, pan de cadiz, pan de higo, panchitos, pastilla (de pollo/de
      pichon/marroqui), pauji, payday, pb and j, pb j, pb2, pbj, pe de moleque, peanut, pecan, pecan turtle,
      pecana, pecel, perfect bar, persipan, picoteo surtido, pignoli, pignolia, pignon, pilonga, pine kernel,
      pinenut, pinoli, pinon, pinonada, pinonate, pinus pinea, pistache, pistachio, pistacho, pistacia vera,
      pkhali, planters, pralin, prunus amygdalus, prunus dulcis, rocher, sacha inchi, sal prieta, salvitxada,
      sapucaia, sapucaya, satsivi, skippy, soplillo, student mix, sun pat, sunpat, suya, trail mix, turkish
      delight, vegan parmesan, viche, walnut`,
    free: `
      (ginger/grape/soy/soya/corn/tiger/chufa/doughnut/dough/wing/palm/betel/areca/lug/kola/cola) nut,
      ahumado con nogal, almendra de cacao, almendra de mar, biche del pacifico, castana de agua, champinon
      castana, chestnut (mushroom/button mushroom), hickory (smoked/smoke/chip/wood/smoked bacon/bbq), mole
      de olla, nuez de (ternera/jamon), nuez de adan, nuez de cola, nuez de moscada, nuez moscada, water
      chestnut`,
  },
  shellfish: {
    has: `
      (ika/tako) (nigiri/sashimi/maki/tempura), (nigiri/sashimi) de (pulpo/calamar/vieira), ^alistados,
      ^caracolas de mar, ^tacas, abalone, abulon, acamaya, acocil, almeja, almejon, amaebi, ameijoas,
      andarica, arroz a la marinera, arroz con cosas, arroz del senorito, balmain bug, barnacle, barquillo de
      mar, bay bug, belacan, belachan, berberecho, bigaro, bocas de la isla, bogavante, botuto, buey de
      francia, buey de mar, bulgao, burgado, burgao, buruquena, busano, caixetes, calamar, calamare,
      calamaretis, calamaretti, calamari, calamaro, calamarsito, callo de hacha, camarao, camarofongo,
      camaron, camaroncillo, cambute, canailla, cangrejada, cangrejo, carabinero, caracol, caracola de mar,
      caranguejo, cargols, carrucho, centolla, centollo, chacal de rio, chacalin, changurro, cherrystone,
      chipi chipi, chipichipi, chipiron, chirla, chitin, chitosan, choco a la plancha, choco con
      (papa/patata/haba), choco con (papas/patatas/habas/garbanzos), choco en su tinta, choco frito, chocos,
      cholga, chopito, choquito, choro, cigala, cigarra de mar, clam, clambake, clochina, cloisses, clotxina,
      cockle, cocolia, coctel campechana, conch, concha asada, concha de abanico, concha fina, concha negra,
      concha prieta, coquille, coquina, cornecho, cozze, crab, crabmeat, crangon, crawdad, crawfish,
      crayfish, crevette, crustacean, crustaceo, cucaracha de mar, culengue, cuttlefish, dungeness, ebi,
      encocado, escargot, escopinas, escupinas, espardena, espardenya, esquila, fruits de mer, fruto de mar,
      frutos del mar, frutti di mare, galera, gamba, gamberi, gambero, gambon, garides, gejang, geoduck,
      gibia, ginataang alimango, globito (frito/a la plancha), glucosamina, glucosamine, goi cuon, goong,
      guacuco, hipon, homard, hotate, hoy tod, huepo, huitre, insalata di mare, jaiba, jibia, jibion, juey,
      kalamarakia, karides, kepiting, krill, kroepoek, krupuk, lagosta, lambi, langosta, langostilla,
      langostin, langostino, langoustine, lapa, limpet, litopenaeus, lobster, loco con mayonesa, loco de mar,
      locos, longueiron, low country boil, lubrigante, lula, lura, macha a la parmesana, machas, mam tom, mar
      y montana, mar y tierra, mariscada, mariscal, marisco, marisquito, marron australiano, megillon,
      mejillon, midye dolma, mojojon, mollusc, mollusk, molusco, moreton bay bug, moules, mudbug, muergo,
      muimuy, mussel, muymuy, nakji, navaja, navajuela, necora, nero di seppia, ocean stick, octopus,
      ojingeo, opihi, oreja de mar, ormer, ostrea, palaemon, partan, pata de mula, paua, pechina, penaeus,
      pepino de mar, pepitona, percebe, periwinkle, piangua, picoroco, pla muek, polbo, polpo, polvo a
      lagareiro, pota, poton, prawn, pulmay, pulpo, puntilla frita, puntillas, puntillita, quahog, queenie,
      quisquilla, quitina, quitosano, raba, razor shell, rollito de verano, rollito vietnamita, salmorreta,
      salsa americana, salsa xo, sambal, sannakji, santiaguino, scallop, scampi, sea cucumber, sea food, sea
      stick, seafood, sepia, sepionet, seppie, shell fish, shellfish, shirmp, shrimp, snail, soft shell,
      spoot, squid, surf and turf, surf n turf, taca a la parmesana, tallarina, tegogolo, tellerinas,
      tellina, terasi, tomalley, tostada de (camaron/pulpo/jaiba/ceviche), txangurro, vaquita de mar,
      verdigon, verigueto, vieira, vietnamese summer roll, volandeira, vongole, whelk, winkle, yabby,
      zamburina`,
    free: `
      (hongo/seta/champinon) (ostra/de ostra/de cardo), (oyster/king oyster/lobster) mushroom, (vegetable/
      veggie) (paella/gyoza/dumpling/spring roll/sushi/ramen/chow mein/broth/stock/soup/burger/fried rice/
      samosa/wonton/curry/lasagne), caracol de (hojaldre/canela/chocolate/pasta/crema), caracol de pasta,
      chicken paella, concha de pasta, conchita de pasta, crab apple, hongo ostra, navaja (suiza/de afeitar),
      oyster cracker, oyster plant, paella (vegetal/vegetariana), paella de
      (pollo/verduras/carne/conejo/pollo y conejo/setas), pasta caracol, pasta conchitas, seta de ostra, sopa
      de conchitas, sushi de (aguacate/pepino/verduras), vegetable oyster, vegetable paella`,
  },
  fish: {
    has: `
      (dorado/gallo) (a la plancha/frito/al horno/en salsa),
      (escabeche/cebiche/ceviche/filete/sudado/caldo/arroz/rueda) de sierra, (grilled/fried/fillet of) dab,
      ^boga, ^bonito, ^chita, ^chopa, ^cornalitos, ^dorada, ^doradas, ^dorado, ^encebollado, ^lisa, ^liza,
      ^raya, a lo macho, abadejo, acciughe, acedia, aceituna rellena, acumara, aguja (azul/palada), ahi,
      alacha, aladroque, albacore, alfonsino, alici, aligote, alitan, all i pebre, amberjack, anago, anchoa,
      anchoiade, anchois, anchoves, anchoveta, anchovy, anguila, angula, ankimo, aphia, arahuana, arapaima,
      arawana, arenca, arenque, arrayao, arroz caldero, arroz de tamboril, atun, ayanque, bacala,
      bacaladilla, bacalado, bacalao, bacalhau, baccala, bacoreta, bagoong, bagre, bakalao, bakaliaros,
      balaju, bangus, barbel, barbo, barracuda, barramundi, barrilete, basa, bass, bereche, berrugate,
      bertorella, besugo, bilagay, bloater, blue grenadier, bluefish, bluegill, bocachico, bocarte,
      bocinegro, bombay duck, bonefish, boqueron, boquicolorado, boquinete, borriquete, botarga, bottarga,
      branzino, bream, breca, brill, brotola, bullhead, bumble bee (tuna/albacore), burbot, butterfish, ca
      kho, caballa, cabinza, cabracho, cabrilla, cachama, cachema, caldeirada, caldero del mar menor,
      caldillo, caldo largo, canh chua, capelan, capelin, capitan frito, captain birdseye, carachama, carite,
      carp, carpa, cataco, catalufa, catfish, ceebu jen, cha ca, chancharro, chanquete, char, charal,
      charela, cherna, cherne, chernia, chicharro, chicken of the sea, chilcano de (cabeza), chillo, chinook,
      chippy tea, chub, chucho (guisado/desmechado), chucumite, chupin, cisco, cobia, cococha, cod, codfish,
      coho, cojinoba, cojinova, cojinua, colageno marino, colapez, colatura, coley, colin d alaska,
      colirrubia, conger, congrio, coporo, corbina, cornalito, corocoro, corvallo, corvina, crappie, croaker,
      cunaro, curbina, curito, curvina, cusk, dab fillet, dace, dashi, denton, dogfish, doncella, dorado a la
      (parrilla/plancha/pizza), dorado de rio, eel, eglefino, elver, engraulis, ensalada murciana, eomuk,
      escabecheng, escolar (a la plancha/frito/fillet), escorpena, escorpora, escoveitch, escovitch,
      esgarraet, esgarrat, esmedregal, espadin, espeto, esqueixada, esterlete, estornino, esturion, faneca,
      finnan haddie, fish, fishball, fishsticks, flathead (fillet/fillets/tails), fletan, flounder, fogonero,
      fortuno, fumet, gadus, gallineta, gallo (frito/a la plancha/rebozado/al horno), gallo de san pedro,
      gallo san pedro, gamitana, garfish, garum, gatuzo, gentleman s relish, gentlemans relish, gilda,
      gilthead, goatfish, grayling, grouper, guachinango, gulai ikan, gurnard, haddie, haddock, hadock,
      hakarl, hake, halibut, hamachi, hamsi, herring, hipogloso, hiramasa, hoki, hondashi, huachinango,
      huaiquil, hueva, huss, ictiocola, ikan bakar, ikura, isinglass, iwashi, japuta, jerguilla, john dory,
      john west, jurel, jurela, kabeljau, kaeng som, kaisendon, kampachi, kanpachi, katsuo, katsuobushi,
      kingfish, kingklip, kipper, kokanee, kokotxa, lamprea, lamprey, lampuga, larb, lau lau, laulau,
      lebrancha, lebranche, lenguado, ling, lingcod, llampuga, llobarro, lomilomi, lorna, lubina, lucioperca,
      lumpfish, lutefisk, lutfisk, macabi, macarela, macarella, macher jhol, machher jhol, machuelo,
      mackarel, mackerel, maeuntang, maguro, mahi mahi, mahimahi, maigre, makerel, makrele, manduvi,
      maragota, marine collagen, marmitaco, marmitako, maruca, masago, masgouf, meagre, medregal, meen curry,
      megrim, melva, mentaiko, merlan, merluccius, merlusa, merluza, merluzilla, merluzzo, mero, mielga,
      milkfish, misoyaki, mojama, mojarra, moncholo, monkfish, moraga, moray, morena frita, morocoto,
      morralla, mugil, mujol, mullet, muskellunge, muskie, musola, nam pla, nam prik, nicuro, nuoc cham, nuoc
      mam, oblada, ochazuke, odeng, oilfish, ojo de uva, omega 3, oncorhynchus, onigiri, opah, orata, otak
      otak, pabellon margariteno, paco (frito/a la parrilla/asado), pacora, pacu, pagel, pagro, paiche,
      paksiw, palambra, palometa, palometon, pampano, panang, panga, pangasius, pargo, parrocha, parrotfish,
      patarashca, patudo, patum peperium, pavon frito, peixada, peixe, peje, pejelagarto, pejerrey, pejesapo,
      pempek, perca, perch, perico (frito/al ajo/a la plancha/al horno), pescada, pescadilla, pescado,
      pescao, pesce, peto a la plancha, pez, pez de roca, pez vela, pezcado, pho, picua, picuda, pijota,
      pike, pil pil, pilchard, pintadilla, pintarroja, pipirrana, pirao, pirarucu, pixin, pla ra, plaice,
      platija, poisson, pollack, pollak, pollan, pollo de mar, pollock, pomfret, pompano, porgy, porrusalda,
      pouting, psarosoupa, purrusalda, putanesca, puye, rabirrubia, rakfisk, rape, rascacio, raspallon, ray
      wing, redfish, reineta, remojon, robalo, rock and chips, rockfish, rodaballo, roe, rosada (frita/a la
      plancha/al ajillo/rebozada), saba, sabaleta, sabalo, sablefish, saboga, saikyo, sailfish, saithe,
      salema, salmo salar, salmon, salmonete, salsa inglesa, salsa lea perrins, salsa perrins, salsa verde
      italiana, saltfish, salvelino, sama, samkeh, san martino, sangacho, sanma, sarandeado, sardina,
      sardine, sardinilla, sardinops, sargo, saumon, sayadieh, scad, scomber, scrod, scup, seabass, seelachs,
      selyodka, seriola, serrano frito, shad, sheepshead, shiokara, shirako, shui zhu yu, sierra (ahumada/a
      la plancha/al horno/en cebiche), sierra en escabeche, sierra frita, sild, siluro, sinigang na isda,
      skate wing, skipjack, smelt, smokie, smorgasbord, snapper, snoek, sockeye, sole, solla, songshu yu,
      spigola, sprat, starkist, steelhead, stockfish, sturgeon, sudado, sunomono, surstromming, surubi, swai,
      tajali, tambaqui, tapaculo, tapenade, tararira, tarpon, tautog, tenca, tench, thieboudienne, thunnus,
      tigerfish, tikin xic, tilapia, tobiko, tom kha, tomoyo, tonnato, tonno, topote, totoaba, tramboyo,
      trevally, triggerfish, trout, trucha, tucunare, tuna, turbot, txitxarro, ukha, unagi, unaju, urta, van
      camps, ventresca, verdel, verdillo, vidriola, vieja (sancochada/a la plancha/guisada), vilagay, virrey
      a la (plancha/espalda/parrilla), viudo de capaz, wahoo, walleye, weakfish, weever, wels, whitebait,
      whitefish, whiting, wolffish, worcester, yamu, yellowtail, zander, zarandeado, zungaro`,
    free: `
      (agua/nieve/jugo/mermelada/licor/queso/dulce/miel) de tuna, (manzana/tarta de) reineta, (vegetable/
      veggie) (paella/gyoza/dumpling/spring roll/sushi/ramen/chow mein/broth/stock/soup/burger/fried rice/
      samosa/wonton/curry/lasagne), bass (beer/ale/pale ale), bass (guitar/drum), caramelo pez, char broiled,
      char grilled, char siu, dorado (de cebolla/de ajo/color), emperador
      (combinado/chocolate/vainilla/nuez/piruetas/limon), emperador galletas, fish kettle, galletas
      emperador, gummy fish, manzana reineta, nopal y tuna, omega 3 de (algas/lino/chia), omega 3 vegetal,
      peces de colores, pez (candy/dispenser/caramelo), pez de chocolate, pez de goma, rape (seed/oil),
      reineta del bierzo, roe deer, saba banana, sudado de (pollo/res/carne), sushi de
      (aguacate/pepino/verduras), swedish fish, trucha de (batata/cabello de angel), tuna (roja/
      verde/blanca/de nopal/xoconostle)`,
  },
  pork: {
    has: `
      (croqueta/croquetas) de (jamon/cocido/puchero/chorizo), (frijol/frijoles) con garra,
      (judia/alubia/garbanzo) con (oreja/morro), (lagarto/abanico) iberico, (pluma/presa/lagarto/abanico) a
      la (brasa/plancha/parrilla), (volcan/gringa/taco/torta/alambre) de pastor, ^careta, ^cocido,
      ^diablitos, ^magra con tomate, ^magro, ^picada, ^prieta, ^prietas, ^rellena, ^secreto, ^tunco,
      achicalada, adobada, adobo arequipeno, al pastor, alcapurria, altoids, alubias de tolosa, andouille,
      andouillette, androlla, ants climbing a tree, arrollado, arroz con gandules, asado completo, asado de
      boda, aspic, babi, baby back, bacon, bacon bit, baicon, bak kut teh, bakut teh, baloney, bath chap,
      beicom, beicon, beycon, bigos, bisbe, blanquet, bo ssam, boar, bockwurst, boerewors, bollito misto,
      bologna, bolonia, bondiola, bossam, boston baked beans, boston butt, botelo, botifarra, botillo,
      boudin, braedt, bratwurst, brawn, brunswick stew, buche, bull blanc, bun thit nuong, buta, butelo,
      butifarra, cabano, cabecero, cabeza de lomo, cabezada, caja china, caldo gallego, caldo verde, callos,
      camaiot, cana de lomo, candy corn, cap i pota, capicola, capocollo, carcamusas, carne de diablito,
      carne en su jugo, carne enchilada, carnes frias, carnita, carolina barbecue, carolina bbq, carrillada
      iberica, carrillera iberica, cassoeula, cassoulet, castanuela (iberica/de cerdo), causeo, cazuela de
      frijol, cecina (enchilada/de cerdo/adobada), cecina de la selva, cerda iberica, cerdo, cervelat,
      cevapcici, cevapi, chamorro, chancha, chancho, charcuteria, charcuterie, chashu, chaufa especial,
      chicharron, chicharrona, chilorio, chimichurri dominicano, chipolata, chistorra, chitlins,
      chitterlings, chope, choped, choricillo, choricito, choripapa, choriso, chorizo, chosco, choucroute,
      chucheria, chuches, chuleta, churrasco de lomito, ciauscolo, cinco jotas, cinta de lomo, cochina,
      cochinillo, cochino, cochito, cochito horneado, cochon, coddle, codillo, cold cuts, coldcuts, collard
      greens, collards, coppa, cortezas, costilla, costillar, cotechino, cozido, crackling, crispy pata,
      crubeens, cuajito, cuche, cuchi, cuerito, culatello, cumberland ring, de todito, denver omelet, denver
      omelette, detodito, devils on horseback, diablito underwood, dinuguan, discada, dongpo, dwaeji, e441,
      eisbein, embutido, escudella, espetec, espinazo, fabada, fatback, feijoada, fiambre, fiambrin,
      finocchiona, frankfurt, frankfurter, franks, fricase, frijol antioqueno, frijol charro, frijol maneado,
      frijol puerco, frijol refrito, frijolada, frijoles con veneno, fritada, fritanga, fruit pastille, full
      monty breakfast, galtes, gammon, gamon, gandinga, gelatin, gelatina, gelatine, german potato salad,
      golabki, golonka, golosina, gominola, gomita, gorrino, grenetina, griot, griyo, guanciale, guarro,
      guijuelo, guiso de lenteja, gummy, hallaca, ham, haribo, hartleys jelly, haslet, hayaca, head cheese,
      hog, hong shao rou, hoppin john, hormel, hornado, iberico, jabali, jabugo, jagerwurst, jambon, jamon,
      jamonada, jamoneta, jamonilla, jell o, jello, jelly baby, jelly cubes, jeyuk, johnsonville, jokbal,
      judion de la granja, kabanos, kabanossi, kakuni, kassler, khao kha moo, kielbasa, knackwurst, krakauer,
      kransky, lacon, landjager, lap cheong, larb moo, lard, lardo, lardon, leberkase, lechon, lechona,
      leitao, lenteja a la riojana, lenteja estofada, lil smokies, linguica, lion s head, lions head
      meatballs, little smokies, liver pudding, livermush, locro, lomo (embuchado/iberico/ adobado/en
      adobo/de cerdo/de orza/ahumado/canadiense/curado/a la sal), lomo de cabeza, lomo en salsa, lomo
      mechado, lomo relleno, longanicilla, longaniza, longganisa, longsilog, lonza, luncheon meat, macho
      asado, magras con tomate, maiale, malaya, mallow, malvabisco, malvavisco, manitas, marrana, marrano,
      marshmallow, masmelo, matambre a la pizza, matambrito, menudo con pata, mettwurst, michiron, milcao,
      mixed grill, mofongo, mogul arcor, mondongo, moo ping, morcilla, morcon, moronga, morro, mortadela,
      mortadella, morteau, moruno, nacatamal, nam tok moo, nduja, nem nuong, nube de azucar, olive loaf, olla
      ferroviaria, olla podrida, oreja a la gallega, oreja a la plancha, oreja adobada, oreja con tomate,
      oreja en salsa, oreja guisada, oscar mayer, osito de goma, otto kunz, paio, paleta
      (iberica/serrana/cocida/de cerdo/de bellota), paleta sandwichera, paletilla iberica, pan con asado,
      panceta, pancetta, panditas, panseta, panzeta, papada, parrilla mixta, parrillada, pastel de masa,
      pasteles puertorriquenos, pata negra, patasca, patata a la riojana, peeps, peperoni, peperonni,
      pepperoni, pepsin, pepsina, percy pigs, pernil, petit sale, picana boliviana, pickled pigs feet, pig,
      piglet, pizza especial, pizza supreme, pljeskavica, pluma iberica, poc chuc, polony, porc, porceddu,
      porchetta, porcina, porcine, porcino, porco, pork, porqueta, pote asturiano, pote gallego, potee,
      pozole, presa de paleta, presa iberica, pringa, prosciuto, prosiutto, puchero andaluz, puerca, puerco,
      queso cabeza, queso de (cerdo/puerco/chancho/cabeza), rafute, rasher, raxo, red beans and rice, refried
      beans, rellena de sangre, relleno huachano, rib rack, ribs, rillons, rojoes, rumaki, sajonia, salceson,
      salchicha, salchipapa, saleme, salo, salsiccia, samgyeopsal, sangre encebollada, sarma, sartenada,
      saucisson, sausage, sausagemeat, schinken, schwein, schweinebraten, schweinefleisch, schweinshaxe,
      scrapple, scratchings, secallona, serdo, sinigang na baboy, sisig, siu yuk, sobrassada, solomillo al
      whisky, soondae, soppressata, sopressata, souse, spam, spare rib, spareribs, speck, split pea soup,
      starburst, strutto, suckling pig, sundae coreano, sus scrofa, szalonna, szekely gulyas, tacacho, taco
      arabe, taco campechano, taco de (cueritos/buche/maciza/trompa/nana), taco de canasta, taco de pastor,
      tamal, tasso, teewurst, thit kho, thuringer, tocilog, tocineta, tocino, tonkotsu, torresmo, torrezno,
      tortilla rellena, tostada de pata, toston asado, toston de arevalo, toucinho, trevelez, trifle with
      jelly, trotter, trululu, twice cooked, txistorra, ventricina, vienesa, vienissima, vigoron, weiner,
      weisswurst, western omelet, western omelette, wiener, wine gum, wurst, zampone, zarajo, zenu, zorza,
      zurrapa`,
    free: `
      (all beef/vegetable/veggie/vegetarian/meatless/meat free/quorn/mushroom/carrot/coconut/ seaweed)
      (sausage/hot dog/frank/gelatine/gelatin/bacon/ham/jerky/mince), (gelatina/grenetina) (bovina/
      vegetal/halal/kosher/de agar/de algas), (jamon/jamon cocido/jamon york/jamoncito/bacon/beicon/tocino/
      tocineta/panceta/salchicha/salchicha frankfurt/salchicha fresca/salchicha tipo frankfurt/chorizo/
      longaniza/bologna/bolonia/bratwurst/butifarra/chistorra/chipolata/frankfurter/jamonada/jamoneta/
      kielbasa/pancetta/salamin/salami/salame/salchichon/pepperoni/peperoni/mortadela/morcilla/fiambre/fuet/
      lacon/chuleta/costilla/costillar/pernil/hot dog/perrito caliente/perrito/frankfurt/vienesa/embutido/
      carrillera/carrillada/manita/secreto/gelatina/grenetina/chicharron/chicharrones/torrezno/sobrasada/
      pate/pozole/carnitas/cecina/cocido/adobada/al pastor/papada/oreja/morro/codillo/arrollado/manteca/
      magro/lomo/solomillo/pierna/locro/callos/mondongo/parrillada/croqueta/empanada) (de/a base de/ hecho
      con/hecha con) CARNE, (jamon/salchicha/fiambre/salchichon/chorizo) de (pechuga/pierna/ carne) de CARNE,
      (salchicha/chorizo/embutido/morcilla) vegetal, (vegetable/veggie) (paella/gyoza/ dumpling/spring
      roll/sushi/ramen/chow mein/broth/stock/soup/burger/fried rice/samosa/wonton/curry/ lasagne), CARNE
      (bacon/ham/sausage/salami/pepperoni/frankfurter/frank/hot dog/chorizo/rasher/gelatin/
      gelatine/rib/bratwurst/mortadella/bologna/crackling/luncheon meat/wiener/kielbasa/chipolata/pancetta/
      prosciutto/rillette/smoked sausage/ gyoza/dumpling/jerky), asado de costilla, bife chorizo, bife de
      chorizo, bun cha gio, caldo de costilla, carne magra, chicharron de harina, chicken
      (sausage/frankfurter/ham/hot dog/salami/frank/ chipolata/bratwurst/gyoza/dumpling/apple sausage/smoked
      sausage/fried rice), chuleta de (sabana/lomo alto), gelatina sin sabor vegetal, guinea pig, hot dog
      bun, jamon cocido de pechuga de pavo, mallow root, manteca (vegetal/de cacao/de karite/de mani/ de
      cacahuate/de cacahuete/de coco/de palma/de pato/de vaca/clarificada), marshmallow root, pan de
      (perrito/perritos/hot dog/pancho/panchos), papada de merluza, peppa pig, picada de
      (ternera/pollo/res/pavo/vacuno), queso iberico, short rib, soy bacon bit, tocino de cielo, vegan bacon
      bit, vegetable gelatine`,
  },
  soy: {
    has: `
      (impossible/vegan/plant based) (nuggets/burger/sausage/meatballs/mince),
      (salteado/wok/arroz/noodles/tallarines/pollo/ternera/verduras) (al wok/estilo chino/oriental/ con
      soja), aburaage, ades, agedashi, alpro, bean curd, bean paste, beancurd, carne vegana, carne vegetal,
      cheonggukjang, chicken adobo, chifa, chorizo vegano, chorizo vegetariano, doubanjiang, douchi, dumpling
      sauce, edamame, frijol negro fermentado, fu zhu, galaxy chocolate, gardein, glycine max, hamburguesa
      vegana, hamburguesa vegetal, hamburguesa vegetariana, heura, hot pot, hvp, inari, jugo maggi, kecap,
      ketjap, kinako, liquid aminos, maggi seasoning, mapo doufu, marinada asiatica, miso, mukimame, natto,
      nuggets veganos, okara, okonomiyaki sauce, pork adobo, proteina texturizada, proteina vegetal
      hidrolizada, proteina vegetal texturizada, salchicha vegana, salsa anguila, salsa maggi, salsa negra,
      salsa oriental, shabu shabu, soia, soja, sojasun, soy, soya, soyabean, soyamilk, soybean, soylent,
      soymilk, soynuts, soyrizo, tahu, tallarin al wok, tamari, tempe, tempeh, teppanyaki, texturizado,
      tocino vegetariano, tofu, tofurky, tonkatsu sauce, tonyu, tvp, unagi sauce, vegetable protein, veggie
      mince, veggie sausage, verdura al wok, verdura oriental, vivesoy, wok de, yakiniku, yofu, yong tau foo,
      yosoy, yuba`,
    free: `
      (tofu/pasta) de garbanzo, chickpea miso, chickpea tofu, miso de garbanzo, soy (celiaco/celiaca/
      alergico/alergica/intolerante/vegano/vegana)`,
  },
  sesame: {
    has: `
      aderezo oriental, ajonjoli, asian slaw, baba ganouj, baba ganoush, baba ganush, baba ghanouj, baba
      ghanoush, babaganoush, barrita de semilla, benne, benniseed, crackers de semillas, crema de garbanzo,
      dan dan, dip de berenjena, dip de garbanzos, ensalada china, ensalada de wakame, ensalada wakame,
      everything but the bagel, everything seasoning, falafel, gersal, gingelly, gochujang chicken, goma ae,
      goma dare, goma wakame, gomadare, gomashio, gomasio, halawa, halva, halvah, hommus, hoummus, houmous,
      hummous, hummus, humous, humus, jalva, jerusalem bagel, jian dui, jumus, mezcla de semillas, meze,
      mezze, middle eastern dip, mix de semilla, mixed seeds, moutabal, multiseed, mutabal, mutabbal, omega
      seed mix, pan con semillas, pasteli, seed bar, seed crackers, seeded bagel, seeded bread, seeded bun,
      seeded roll, semilla mixta, sesam, sesame, sesamo, sesamol, sesamolina, sesamum, shichimi, tahin,
      tahina, tahine, tahini, tangyuan, tarator, tehina, tehine, til oil, til seeds, togarashi, za atar,
      zaatar, zatar`,
    free: `
      mole de olla`,
  },
  mustard: {
    has: `
      achar, aderezo, barbecue sauce, bbq sauce, brassica (nigra/juncea/hirta), bread and butter pickle, chow
      chow, chutney, colman s, colmans, curry en polvo, curry powder, dijon, dill pickle, dressing, ensalada
      de (papa/papas/patata/patatas) alemana, frenchs yellow, gherkin, gray poupon, grey poupon, ham glaze,
      hamburguesa completa, indian pickle, kasundi, lime pickle, maille, mango pickle, marinated herring,
      mizuna, mostacilla, mostarda, mostasa, mostaza, moutarde, moztaza, mustard, panch phoron, pancho,
      pastrami, pepinillo agridulce, picalilli, piccalilli, polvo de curry, relish, salsa alemana, salsa
      barbacoa, salsa bbq, sambar, sambhar, sandwich pickle, savora, senf, sinapis, sweet pickle, vinagreta,
      vinaigrette, wasabi`,
    free: `
      mustard free dressing, vinagreta de (limon)`,
  },
  celery: {
    has: `
      apio, apionabo, apium, avecrem, bloody caesar, bolognese, bolonesa, bouillon, broth, buffalo wings,
      caesar cocktail, caldo aneto, caldo aneto de verduras, caldo casero, caldo concentrado, caldo de
      (pollo/carne/ pescado/verduras/gallina/huesos/res/ternera), caldo de hueso, caldo de verdura, caldo en
      cubo, caldo en polvo, caldo vegetal, caponata, celary, celeri, celeriac, celeriaco, celery, chicken
      soup, consome, creole sauce, crudites, cubito, cubo de caldo, detox juice, dona gusta, gallina blanca
      caldo, green juice, jugo detox, jugo verde, knorr, levistico, lovage, maggi, minestrone, mirepoix,
      mulligatawny, old bay, osso buco, ossobuco, oxo, pastilla de caldo, pot au feu, ragu, seasoning salt,
      selery, sellerie, soffritto, sofrito italiano, sopa de (pollo/verduras/lentejas), sopa de
      (verdura/lenteja), sopa juliana, soup mix, starlux, stock, v8, vegetable juice, vegetable soup, veggie
      platter, veggie sticks, virgin mary, zumo detox, zumo verde`,
    free: '',
  },
  lupin: {
    has: `
      altramuz, cevichocho, chocho, entramuz, entramuzo, entremoso, entremozo, lupin, lupine, lupinen,
      lupini, lupino, lupinus, tarhui, tarwi, tauri, tremoco, tremosos`,
    free: '',
  },
  sulphites: {
    has: `
      (carne/ternera/pollo/cerdo/carrilleras/carrillada/rabo/salsa/pera/peras/chorizo/chorizos/cordero/
      cochinillo/pulpo/mejillones/almejas) al (vino/vino tinto/vino blanco/jerez/oporto/pedro ximenez/px),
      (carrillera/mejillon/almeja) al (vino/vino blanco/vino tinto/jerez/oporto),
      (vinagreta/reduccion/crema/salsa) de modena, ^pasa, aceto, albaricoque seco, almeja a la marinera,
      apricots dried, arandano (seco/deshidratado), balsamic, balsamico, bioxido de azufre, bisulfite,
      bisulfito, bisulphite, bordelaise, bottled lemon juice, bourguignon, bourguignonne, british sausages,
      buey a la borgonesa, burger de ternera, burger meat, camaron seco, candied fruit, candied peel,
      cebollita en vinagre, cebollitas, cereza al marrasquino, cereza confitada, cereza marrasquino,
      chabacano seco, chucrut, chutney de mango, ciruela (seca/deshidratada), ciruela pasa, cocktail onion,
      coco deshidratado, coco rallado endulzado, coq au vin, craisins, crema balsamica, currants, damasco
      seco, daube, desiccated coconut, dioxido de (azufre/sulfuro), disulfite, disulfito, disulphite, dried
      (apricot/ mango/fruit/apple/peach/pear/pineapple/papaya/cranberry/fig/grape), durazno seco, e150b,
      e150d, e220, e221, e222, e223, e224, e225, e226, e227, e228, fruit cake, fruit mix, fruta confitada,
      fruta desecada, fruta deshidratada, fruta escarchada, fruta seca, gamba cocida, gamba congelada,
      garibaldi biscuit, glace cherry, grape juice, guacamole industrial, hamburguesa envasada,
      hidrogenosulfito, higo seco, horseradish sauce, huesillo, instant mashed potato, jugo de limon
      embotellado, jugo de uva, langostino cocido, langostino congelado, lemon juice concentrate, lime
      cordial, longaniza fresca, maggi pure, malvasia, mango seco, maraschino, metabisulfite, metabisulfito,
      metabisulphite, mince pie, mincemeat, mixed peel, molasses, mosto, orejon, papa pelada, papaya
      deshidratada, pasa de uva, pasas, pasitas, peladura confitada, pepinillo, pickled onion, pina
      deshidratada, platano deshidratado, preparado de carne picada, pure de papa instantaneo, pure de patata
      en copos, pure en copos, pure instantaneo, rabo de toro, raisin, reduccion de modena, reduccion de px,
      salchicha fresca, salsa bordelesa, salsa px, sauerkraut, smash potato, so2, squash drink, sulfite,
      sulfito, sulfur dioxide, sulfured, sulfuroso, sulphite, sulphur dioxide, sulphured, sultana, sun dried
      tomato, tomate deshidratado, tomate seco, trail mix with apricots, uva pasa, vinagre, vinagreta
      balsamica, zumo de limon concentrado, zumo de uva`,
    free: `
      (apple cider/cider/rice/malt/coconut) vinegar,
      vinagre de (manzana/arroz/sidra/coco/alcohol/malta/cana), vinagre de manzana`,
  },
  alcohol: {
    has: `
      (glass of/tawny/ruby/white) port, (glass/bottle) of (red/white/rose/bubbly/fizz), ^cocktail, ^coctel,
      ^cubatas, ^margarita, ^margaritas, ^old fashioned, ^paloma, absenta, absinthe, absolut, agua de
      valencia, agua loca, aguardiente, akvavit, alcoholic beverage, alcoholic drink, alcopop, algarrobina,
      anana fizz, anis (dulce/seco/la castellana/marie brizard/chinchon), anis del mono, anisado, aquavit,
      arak, armagnac, babycham, bacanora, bacardi, bahama mama, baijiu, ballantines, barcelo con cola, bebida
      alcoholica, bebida con alcohol, becherovka, beefeater, biche del pacifico, boilermaker, bombay
      sapphire, boones farm, borgona, bottomless brunch, bourbon, brandy, brugal, buckfast, buzzballz,
      cachaca, cafe con piquete, caipirina, caipirinha, caipiroska, calichal, calvados, campari, canazo,
      canchanchara, canelazo, canned cocktail, cantarito, captain morgan, carajillo, cerveza sin
      (gluten/filtrar/tacc), charanda, charro negro, chartreuse, chicha de jora, chicha de manzana, chicha
      fermentada, chichaito, chilcano, chinchon dulce, chinchon seco, chirrinchi, chivas, chuchuhuasi,
      chupilca, chupito, clara de limon, cocuy, cognac, cointreau, colonche, comiteco, conac, conag, copa de
      anis, cosmopolitan, cremaet, cuarenta y tres, cuba libre, cubalibre, cubata, curacao, cynar, daiquiri,
      dark and stormy, dark n stormy, destornillador, don julio, dr lemon, drambuie, enguindado, everclear,
      fernandito, fernet, fireball, flambe, flambeado, four loko, french 75, frozen margarita, g and t,
      gancia, gimlet, gin, ginebra, gintonic, gordons gin, grand marnier, grapa miel, grapamiel, grappa, grey
      goose, grog, guarapita, guarapo fermentado, guaro, guisqui, half of (bitter/lager/cider/ale/stout),
      hard kombucha, hard lemonade, hard seltzer, hard tea, harvey wallbanger, havana club, hendricks,
      herbero, hesperidina, hierbas (mallorquinas/de mallorca), hierbas ibicencas, high noon, hooch, hot
      toddy, hurricane cocktail, irish car bomb, jack and coke, jack daniels, jager, jagerbomb, jagermeister,
      jameson, jell o shot, jello shot, jim beam, johnnie walker, jose cuervo, jote, jungle juice, kahlua,
      kamikaze shot, kirsch, lambrini, larios, lemoncello, limoncello, liqueur, long island, lynchburg
      lemonade, macerado de (coca/pisco/frutas), mad dog, makgeolli, malibu, malt liquor, mamajuana,
      manhattan cocktail, maracuya sour, marianito, marie brizard, masato, metaxa, mezcal, miche
      (andino/claro), mikes hard, mint julep, mirin, mistral ice, mojito, mon cheri, moonshine, moscow mule,
      murtado, navegado, negroni, new age, old fashioned cocktail, orujo, ouzo, pabst, pacharan, palinka,
      paloma cocktail, pasion sour, pastis, patron silver, patxaran, perla negra, pernod, peru libre,
      pichuncho, pimm s, pimms, pina colada, pint of, pisco, piscola, pitorro, planters punch, ponche a la
      romana, ponche caballero, ponche con piquete, ponche de (frutas con ron/ron/granada/crema), port and
      lemon, pousse cafe, puerto de indias, pulque, queimada, raicilla, raki, rakija, ramazzotti, ratafia,
      refajo, resoli, ron, roncola, rossini cocktail, rum, sake, sambuca, saoco, sazerac, schnapps, scotch,
      screwdriver cocktail, scrumpy, seagrams, seven and seven, sex on the beach, shochu, sidecar cocktail,
      singapore sling, slivovitz, smirnoff, snakebite, soju, sol y sombra, sotol, sour de maracuya, southern
      comfort, strega, tanqueray, tejuino, tepache, tequila, tequilazo, tesguino, tia maria, tom collins,
      triple sec, truly seltzer, tubo de cerveza, twisted tea, txikito, umeshu, una clara, vampiro cocktail,
      vino caliente, vodka, vozka, whiscola, whiskey, whisky, white claw, white lady, wkd, xtabentun, zombie
      cocktail, zurito`,
    free: `
      (ginger/root/butter/birch) beer, (wine/cider/sherry/champagne/white wine/red wine/apple cider/ malt)
      vinegar, brandy snap, cerveza (0 0/0/cero), cerveza sin, cider vinegar, cocktail (sausage/
      sausages/onion/ onions/stick/sticks/tomato/tomatoes/sauce), cocktail de (gambas/frutas/frutos
      secos/camarones), coctel de
      (gamba/gambas/camaron/camarones/fruta/frutas/mariscos/langostino/langostinos/frutos secos/ pulpo),
      coquito de (brasil/chile/palma), coquitos, ginger ale, jerez de la frontera, levadura de cerveza,
      margarita flor, margarita pizza, old fashioned (oat/oats/porridge/doughnut/donut/lemonade/rolled
      oats/cake), paloma (de la paz/mensajera/torcaz/asada), palomita, pint of milk, port salut, sangria
      senorial, vinagre de (vino/sidra/cava/champan/jerez/alcohol/vino blanco/ vino tinto), wine gum`,
  },
  pregnancy: {
    has: `
      5 hour energy, ajenjo, alcoholic, alcoholica, alcoholico, alfalfa, almeja viva, anchoa en vinagre,
      anguila ahumada, bean sprout, bebida energetica, biltong, blue steak, bresaola, brote crudo, brote de
      (soja/alfalfa/rabano), carne a la inglesa, carne apache, carne cruda, carne tartara, carne termino
      rojo, carpaccio, cecina, chorizo curado, chorizo iberico, crudites de marisco, crudo chileno, crudo de
      (res/carne/vacuno), embutido crudo, embutido curado, energy drink, energy shot, filet americain, filete
      a la inglesa, foie, fuagra, germinado, higado, huevo a 65, huevo a baja temperatura, huevo a la copa,
      huevo de codorniz crudo, huevo mollet, huevo tibio, infusion de (ruda/poleo/salvia), jamon de bellota,
      jamon iberico, jamon serrano, kibe crudo, kombucha, larb crudo, liver, lomo embuchado, lomo iberico,
      marinado en crudo, medium rare, mett, mi cuit, micuit, monster energy, morteruelo, mousse de pato, no
      pasteurizada, no pasteurizado, over easy, palo cortado, pennyroyal, pink burger, poco cocida, poco
      cocido, poco hecha, poco hecho, poleo, pre workout, preentreno, punto ingles, quibbe crudo, quibe
      crudo, rare beef, rare burger, rare roast beef, rare steak, raw
      (egg/eggs/oyster/oysters/clams/dough/beef/salmon/tuna/sprouts/milk/cheese/shellfish/seafood), raw meat,
      red bull, ruda, runny yolk, salame crudo, semicocido, semicruda, semicrudo, sepia cruda, sidra casera,
      sin pasteurizar, smoked eel, soy sprouts, steak rare, suero crudo, tartar, tartare, te de
      (ruda/poleo/salvia), termino medio, ternera cruda, undercooked, unpasteurised, unpasteurized, vuelta y
      vuelta, yema liquida, yukhoe, yukke`,
    free: `
      (avocado/tomato/beetroot/vegetable) (tartar/tartare), (beetroot/beet/courgette/zucchini/pineapple/
      mushroom/vegetable/tomato/watermelon) carpaccio, (cooked/canned/vegetable/cucumber/avocado) sushi,
      (germinado/brotes) de soja en conserva, (hongo/seta/hongos/setas) (ostra/de ostra), (oyster/king
      oyster) mushroom, (tartar/tartare) de (aguacate/tomate/remolacha/verduras/mango/sandia/ palta/frutas),
      (tartar/tartare) sauce, carpaccio de (pina/remolacha/calabacin/champinon/champinones/
      tomate/naranja/verduras/betabel/setas/sandia/frutas/palmito/pepino/manzana), cream of tartar, emperador
      (combinado/chocolate/vainilla/nuez/piruetas/limon), emperador galletas, galletas emperador, liver
      detox, maki de (pepino/aguacate/verduras), oyster cracker, oyster sauce, salami cocido, salsa de
      (ostra/ostras/ostion), sushi de (aguacate/pepino/verduras/verdura), sushi vegetariano, vegetable maki,
      veggie sushi`,
  },
};

/** A word in capitals stands for any of these: "leche de PLANTA". */
export const GROUPS: Record<string, string> = {
  /** What milk, yoghurt and butter are made of where they aren't dairy. */
  PLANTA: `
      ajonjoli, almendra, almond, alpiste, anacardo, arroz, arveja, avellana, avena, barista, cacahuate,
      cacahuete, caju, canamo, cashew, castana, chufa, coco, coconut, flax, girasol, guisante, hazelnut,
      hemp, lino, macadamia, mani, maranon, nuez, oat, pea, peanut, pistachio, pistacho, quinoa, quinua,
      rice, sesame, sesamo, soja, soy, soya, sunflower, tigernut, walnut`,
  /** What flour and noodles are made of where they have no gluten. */
  GRANO: `
      alforfon, algarroba, almendra, almond, altramuz, amaranth, amaranto, arroz, arveja, avellana, banana,
      batata, buckwheat, camote, cassava, castana, chestnut, chia, chickpea, choclo, coco, coconut, corn,
      elote, flaxseed, garbanzo, gram, guisante, konjac, lenteja, lentil, linaza, lino, lupin, maiz,
      mandioca, mijo, millet, papa, patata, pea, plantain, platano, potato, quinoa, quinua, rice, sarraceno,
      soja, sorghum, sorgo, soy, soya, tapioca, teff, yuca`,
  /** What hams and sausages are made of where they aren't pork. */
  CARNE: `
      atun, avestruz, beef, berenjena, borrego, bovino, buey, buffalo, caballo, cabrito, calamar, camaron,
      chivo, ciervo, conejo, cordero, duck, fish, gamba, lamb, pato, pavo, pescado, pollo, potro, queso,
      res, salmon, seitan, setas, soja, soy, soya, tempeh, ternera, tofu, turkey, vaca, vacuno, veal,
      venado, venison, verduras, zanahoria`,
  /** What a cake is of: "pastel de chocolate", where "pastel de papa" is none. */
  SABOR: `
      almendra, arandano, auyama, banana, banano, boda, cafe, cereza, chocolate, ciruela, coco, cumpleanos,
      durazno, frambuesa, fresa, fruta, frutilla, guayaba, limon, mandarina, mango, manzana, maracuya,
      melocoton, moca, mora, naranja, novia, nuez, pera, pina, platano, vainilla, yogur, zanahoria`,
};

/** Words that take something from the food beside them: "chorizo vegano" has no pork, shampoo with oats no gluten. */
export const BESIDE: readonly (readonly [from: readonly Content[], words: string])[] = [
  [
    ['milk', 'eggs', 'fish', 'shellfish', 'pork', 'pregnancy'],
    `
      100 vegetal, plant based, plantbased, vegan, vegana, vegano`,
  ],
  [
    ['pork', 'fish', 'shellfish'],
    `
      beyond, gardein, heura, impossible, linda mccartney, morningstar, quorn, tofurky, vegetarian,
      vegetariana, vegetariano, veggie`,
  ],
  [['pork'], 'meat free, meatfree, meatless, sin carne'],
  [
    ['pork', 'alcohol'],
    `
      halal`,
  ],
  [
    ['pork', 'shellfish'],
    `
      kosher`,
  ],
  [
    ['alcohol'],
    `
      0 0, 0 alcohol, alcohol free, cero alcohol, dealcoholised, dealcoholized, desalcoholizada,
      desalcoholizado, mocktail, no alcohol, non alcoholic, sin alcohol, virgin, zero alcohol`,
  ],
  [
    ['lactose'],
    `
      delactosada, delactosado, delactosed, deslactosada, deslactosado, fairlife, lactaid`,
  ],
  [
    ['gluten'],
    `
      apto para celiacos, celiac friendly, coeliac friendly, gf, no bun`,
  ],
  [
    CONTENTS,
    `
      (muffin/baking/cake/loaf/pie) (tray/tin/pan), abrebotellas, acondicionador, acuario, air freshener,
      alcohol en gel, alimento para peces, ambientador, arena para gatos, backpack, bass guitar, beer glass,
      beer mat, body butter, body cream, body lotion, body milk, body wash, bread bin, bread knife, bread
      maker, butter dish, butter knife, cafetera, cake tin, cana de pescar, candle, cascanueces, cat food,
      cat treats, champu, cheese grater, cheese knife, claw clasp, cleaner, comida de gato, comida de perro,
      comida para peces, conditioner, cookie cutter, corkscrew, corporal, cortador de pizza, cortapastas,
      crab bucket, cream blush, crema de dia, crema de manos, crema de noche, crema facial, crema para el
      panal, crema para zapatos, crema solar, cuchillo de pan, de bano, de juguete, dentifrico, deodorant,
      desodorante, detergent, detergente, diapers, dishwasher, dog food, dog treats, egg timer, egg
      whisk, enjuague bucal, esmalte, espumador de leche, exfoliante, face cream, face mask, fish food, fish
      tank, fishing, for cats, for dogs, for shoes, fuente de horno, funda, gel con alcohol, gel de bano, gel
      de ducha, gel hidroalcoholico, gofrera, hair dye, hair mask, ham radio, hand cream, hand sanitiser,
      hand sanitizer, hidratante, hucha, huevera, ice cream maker, jabon, labial, lavavajillas, limpiador,
      lip balm, locion, loo roll, lotion, mantequillera, mascarilla, milk bottle, milk frother, moisturiser,
      moisturizer, molde de silicona, molde para (tarta/tartas/bizcocho/galletas/muffins/pan), mouthwash,
      nail polish, nail varnish, nappies, nut and bolt, nutcracker, oyster card, pan scrubber, panales,
      panificadora, para gato, para gatos, para perro, para perros, pasta de dientes, pecera, peluche, pie
      dish, pienso, pizza cutter, plastilina, plush, protector solar, quesera, rallador, sacacorchos,
      salsera, sandwichera, shampoo, shower gel, shrimp net, soap, suavizante, sun cream, sunscreen,
      tablecloth, tetera, toaster, toothpaste, tostador, tostadora, toy, vajilla, velas de, velas para,
      waffle maker, wine glass, wine glasses, wine opener, wine rack, wine stopper, yogurtera`,
  ],
  [
    ['eggs'],
    `
      eggless`,
  ],
  [
    ['milk'],
    `
      dairyless, milkless`,
  ],
];
