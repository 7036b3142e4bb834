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
export type Content = (typeof CONTENTS)[number];

/**
 * The foods that the app warns of, by what they have, and their harmless neighbours: "leche" has milk, "leche de coco"
 * doesn't. The longer name decides. Write them in the singular and without accents; "(a/b) c" is "a c" and "b c". A
 * name after "^" counts only where a name begins: "dorada" is a fish, but not in "cebolla dorada". What has several of
 * them stands in `dishes.ts`.
 */
export const FOODS: Record<Exclude<Content, 'lactose'>, { has: string; free: string }> = {
  gluten: {
    has: `
      (crispy/crunchy/coated/southern fried/popcorn/panko/crumbed) (chicken/fish/prawn/prawns/cod/shrimp/
      turkey/wings/strips/tofu), (mushroom/vegetable/cheese and onion/steak) slice, (pollo/pescado/alitas/
      tiras de pollo/pechuga/langostino/langostinos/camaron/camarones) (crujiente/crujientes/crocante/
      crocantes/crispy/broaster), 9 de oro, ^flauta de (jamon/queso), ^picos, ^tosta, ^tostada, ^tostado,
      acemas, acemite, aglio e olio, alcuzcuz, alla norma, alphabet soup, alphabetti, andrajos, angel hair,
      anpan, apple cobbler, arancini, arancino, arepa andina, arrabbiata, arrabiata, atta, avena, bagel,
      bagley, baguete, baguette, bakmi, balushahi, bannock, bao, baozi, bap, barley, barquilla, barquillo,
      barra rustica, bastoncitos de muzzarella, beigel, bhaji pav, bhatura, bhature, biang biang, bimbo,
      birote, biscoff, biscote, biscuit, bisquet, bisquick, bisteeya, bizcotela, bocadillo, bocadito, bocata,
      bocatin, bolillo, bollo, bombay mix, bovril, bran, bread, breadcrumb, breadstick, bretzel, brezel,
      briouat, brown sauce, bruscetta, bruschetta, brusqueta, bucatini, bulgar, bulghur, bulgur, bun,
      bunny chow, burger, burgol, burrita, burrito, cabellitos, cabello de angel, cacetin, calzon roto,
      campechanas, campero, canape, canederli, canoncito, cap n crunch, capellini, captain crunch, cavatappi,
      cavatelli, cebada, cemita, centeno, cereal, chaat, chalupa, champon, chamuco, chapalele, chapata,
      chapati, chapatti, chebakia, cheerios, chicken finger, chicken fried steak, chicken strip,
      chicken tender, chilenito, chimichanga, chip shop curry sauce, chips ahoy, chocapic, chocman,
      choco krispies, choco roles, chocolinas, chocoramo, chokis, churro, ciabatta, cigarrillo ruso,
      coca de (verduras/cebolla), cocoa krispies, cocoles, codito, colines, colizas, comapan, conchiglie,
      coques, corn flakes, cornflake, cotoletta, coulibiac, country fried steak, cous cous, couscous, coyota,
      cracker, cracotte, craker, cremona, criollita, crispbread, crostata, crostini, crostino, crostoli,
      croute, crouton, crumb, crumbed, crust, cruton, cuca colombiana, cucas, cuchufli, cucurucho, cuerno,
      cup a soup, curly fries, curry puff, cuscus, cuzcuz, dampfnudel, dan bing, deditos de pollo,
      delicias de pollo, dieta de pollo, ditalini, dobladita, don satur, doner, donner meat, dorayaki, dough,
      ducales, dulces chilenos, dumpling, durum, ebly, einkorn, elephant ear, emmer, empanada, empanadilla,
      emparedado, empolvado, enchirito, ensaymada, escana, escanda, esfiha, espageti, espagueti, espaguetti,
      espelta, estrellitas, fajita, farfalla, farfalle, farina, farro, farton, fatay, fatayer, fatteh,
      fattoush, fettuccine, fettuccini, fetuccine, fetuccini, fideo, fig newton, figacita, figaza, fillo,
      filo, fingers de pollo, flatbread, flour, focaccia, fogassa, fogaza, foratini, fosforitos, freekeh,
      fregola, french dip, french fries coated, frikeh, froot loops, frosted flakes, frosties, fruit cobbler,
      frybread, fugaza, fusili, fusilli, gabardina, gachas, galianos, galleta, garganelli, gazpacho manchego,
      gemelli, ginger nut, ginger snap, gingerbread, gingernut, gingersnap, ginsters, gluten, gnocco fritto,
      gnoqui, gofio, golgappa, gordita de azucar, goujon, graham, grape nuts, gravy, grisin, grissini,
      grissino, guajolota, gurullos, gyro, hallulla, hamantaschen, hamburger, hamburguesa, harcha, harina,
      harira, herpos, hiyashi chuka, hoagie, hogarenas, hogaza, hojaldra, hojaldrada, hojaldrado, hojaldre,
      hojuela frita, hordeum, hot pocket, hotteok, hovis, hp sauce, hush puppy, hushpuppy, injera, jachnun,
      jalebi, jamaican patty, kalguksu, kamut, karamandunka, kebab, kebap, kebbe, khorasan, kibbe, kibbeh,
      kipe, kipferl, kluski, knackebrod, knish, knodel, knoedel, kolach, koshari, kringle, krispis, krusteaz,
      kubbe, kulebiaka, kunafa, kushari, laffa, lagrimas de pollo, lagrimitas de pollo, lavash, licorice,
      linguine, linguini, liquorice, loaf, loaves, lokma, lomito, lumpiang, macaroni, macarron, maftoul,
      maida, malawach, malt, malta, malteado, malted, mandazi, mandu, mantou, marmite,
      marranito de piloncillo, marraqueta, martabak, masa, matza, matzah, matzo, maultaschen,
      medallones de pollo, media tarde, mee goreng, melba, melonpan, menestron, merengadas, mi goreng, migas,
      miguelitos, milanga, mini cheddars, miniburger, minihamburguesa, minon, misal pav, mogolla,
      mojicon, molde integral, mollete, montadito, mostaccioli, mostachol, mostachole, mote con huesillo,
      msemen, murtabak, namkeen, neula, neules, noodle, nugget, nuguet, nutter butter, oat, oatcake, oatmeal,
      oatmilk, oblea, ojaldre, orecchiette, oreja, orzo, pa amb tomaquet, paccheri, packet soup, pajeon,
      palmeritas, pambacito, pan, panda express, pandesal, panecillo, panecito, panini, panino, panko,
      pantruca, pantumaca, panzanella, panzerotti, panzerotto, pappa al pomodoro, pappa pomodoro, paratha,
      parker house, parotta, party rings, pasta, pastel, pasteleria, pastelillo, pastie, pastilla moruna,
      pastina, pastry, pasty, patitas de pollo, pav bhaji, peach cobbler, pebete, pelmeni, pelona,
      pene rigate, penne, pepito, philly, phyllo, piadina, piadine, picaron, picatoste, pie, pillsbury,
      pinguinito, pinguinos, pirozhki, pita, pitta, plumcake, pollo broaster, pollo frito, polpettone, poori,
      porra, porridge, portenitas, prestino, principe marinela, pringles, ptitim, puerquito de piloncillo,
      pulguita, pumpernickel, puri, pyzy, quaker, quibbe, quibe, quifaros, radiatori, rebanada, rebozador,
      red vines, regaliz, regana, rhodesia, rice a roni, rice krispies, rich tea, rigatone, rigatoni, ritz,
      roll, rollo de primavera, rollo primavera, rosquilleta, roti, rugelach, rumali, rusk, rye, ryvita,
      saltena, saltin, saltinas, saltine, salvado, sambusa, samoosa, samosa, sando, sanduche, sanduchon,
      sandwich, sandwichon, sandwish, sanguche, sanwich, sbrisolona, scampi fries, scotch broth, secale,
      seitan, self raising, semita, semmel, semola, semolin, semolina, seviyan, sfiha, shake n bake, shawerma,
      shawurma, shreddies, siopao, slider, sloppy joe, soba, somen, sooji, sopa a la minuta, sopa criolla,
      sopa de (fideo/fideos/letras/estrellitas/letritas/municion/pasta/coditos), sopa de sobre, sopa seca,
      sopaipa, sopaipilla, sopapilla, soumen, sourdough, spag bol, spaghetti, spaghettini, spaghettios,
      spagueti, spaguetti, special k, speculoos, spelt, steak bake, stelline, stove top, sub,
      submarinos marinela, sugar cone, sujebi, suji, sunbites, super 8, supernoodles, suppli, tabbouleh,
      tabouleh, tabouli, tabule, tabuli, taco bell crunchwrap, tagliatele, taiyaki, talarin, tallarin, talo,
      tantanmen, tarteleta, tejas y cigarrillos, telera, terrabusi, thin mints, tigelle, tirabuzon,
      tiras de pollo, toast, toaster strudel, torta, tortiglioni, tortillita de camaron, tosh, trigo,
      trigotto, triscuit, triticale, triticum, triton, trofie, tsingtao, tsukemen, tsukune, tuc, turnover,
      twiglets, twizzlers, udon, uncrustables, upma, vada pav, vatrushka, vegemite, vermicelli, vetkoek,
      virote, vollkornbrot, wafer, wagon wheel, wasa, weetabix, wellington, wheat, wheatgerm, whole grain,
      wholegrain, wholemeal, wholewheat, whoopie, wrap, xuixo, xuxo, youtiao, zha jiang mian, zhajiangmian,
      zucaritas`,
    free: `
      (aceite/pasta/crema) de (sesamo/oliva), (harina/almidon/fecula/fideo/noodle/pasta/tortilla/masa/copo/
      tallarin/macarron/espagueti/penne/fusilli/salvado/gacha/papilla) de GRANO, (konjac/shirataki/kelp/glass/
      cellophane/zucchini/courgette/bean thread/sweet potato/mung bean/rice) noodle, (rice/corn/lentil/
      flaxseed/seed) (cracker/thin/puff/crispbread), (rice/corn/lentil/potato/crab/fish) cake,
      (sushi/california/maki/hand/kitchen/toilet) roll, (sweet potato/white rice/brown rice/red lentil/
      black bean/glutinous rice) (flour/noodle/pasta/vermicelli/penne/fusilli), (tortita/torta/tostada/
      galleta/bollo/cracker) de (maiz/arroz/yuca/choclo/elote/lenteja), GRANO (noodle/pasta/tortilla/starch/
      penne/fusilli/spaghetti/vermicelli/flour/bran), a pie, albondigas sin pan, baking pan, beef burger,
      bollo de (maiz/mazorca/yuca/angelito), bollo limpio, bubble wrap, bunless burger, burger patty,
      burrito bowl, cabello de angel en almibar, carne (de/para) hamburguesa, cauliflower (pizza/crust/rice),
      cauliflower pizza, cerveza de (jengibre/raiz), cling wrap, concha de (abanico/mar/nacar), concha negra,
      corn dumpling, cottage pie, crustless quiche, cuerno de chivo, de pie, dulce de cabello de angel,
      fajita bowl, farina de mandioca, farina de yuca, flourless (cake/brownie/chocolate cake), frito pie,
      frying pan, ginger ale, ginger beer, glass noodle, hamburguesa al plato, hamburguesa de (ternera/pollo/
      pavo/vacuno/cerdo/lentejas/buey), hamburguesa sin pan, harina de (trigo sarraceno/pescado/sangre/hueso/
      insecto/nopal/chufa/elote/altramuz/altramuces/lupino/cacahuate/cacahuete/mani), harina pan, in a pan,
      in the pan, injera de teff, lettuce wrap, levadura de cerveza, macaron, maki, masa de tamal,
      masa harina, masa madre sin gluten, masa para (tortillas/arepas/tamales),
      migas de (atun/bacalao/cangrejo/merluza/salmon), oreja a la plancha, oreja de (cerdo),
      pan (fried/seared/roasted/frying/fry/sear/juices/sauce), pan con tapa, pan de azucar, pan de bono,
      pan de cazon, pan de choclo, pan de gamba, pan de higo, pan de queso, pan de yuca, pasta agridulce,
      pasta de (tomate/cacao/datil/datiles/sesamo/aji/anchoa/anchoas/almendra/almendras/avellana/avellanas/
      curry/miso/dientes/tamarindo/tahini/aceituna/aceitunas/guayaba/pistacho/azucar/mole/achiote/chile/
      chiles/ajo/jengibre/vainilla/frijol/membrillo/camaron/cacahuate/ciruela/higo/mani), pasta de modelar,
      pasta de tofu, pasta dental, pasta dentifrica, pastel azteca, pastel de (choclo/elote), pastel de (papa/
      papas/choclo/carne/yuca/patata/elote/pescado/atun/cabracho/cabrarroca/verduras), pastel de carne,
      pastel de jaiba, patty pan, picos de europa, pie de (cerdo/cordero/ternera/atleta),
      pincho de (tortilla/pollo/gambas/fruta), pintxo de tortilla, plastic wrap,
      pollo frito con harina de maiz, porridge de arroz, quiche sin masa, quinoa porridge, rabas sin harina,
      rice porridge, roll on, root beer, salsa de soja sin trigo, seed cracker, sheet pan, shepherd s pie,
      shepherds pie, spaghetti squash, tamale pie, tarta de almendra, tarta de santiago, tarta helada,
      torta de (queso), torta de la serena, torta de papas, torta del casar, torta espanola,
      tostada (de maiz/raspada/horneada de maiz), tostada de arroz, tostada de ceviche, tostada de pollo,
      tostada de tinga, tostadas (charras/de tinga), tostadas charras, tostado de cacahuate, tostado de maiz,
      trigo sarraceno, vermicelli de arroz, wrap de lechuga, zucchini noodle`,
  },
  milk: {
    has: `
      100 grand, 3 musketeers, 99 flake, ^cortado, ^manjar, ^submarino, aborrajado, actimel, activia, adobera,
      affogato, after eight, ajiaco, albondigas suecas, alfredo, aligot, alla vodka, alpina, alpinette,
      alpura, alqueria, ambrosia rice, american slices, angel delight, appenzeller, arepa boyacense,
      arepa de choclo, arequipe, artichoke dip, arzua, asadero, asiago, atole, avena colombiana, avena cubana,
      ayran, baby bel, babybel, bananas foster, barfi, batido, batifrut, beaufort, beijinho, belle helene,
      betalactoglobulina, beurre, bifidus, bionico, biscuit glace, blancmange, blanco y negro, blanquette,
      bocconcini, bombon, bon yurt, bonyurt, boost bar, borani, borrachinos, borscht, boursin, brie,
      brigadeiro, brunost, bubulubu, bulgaros, burfi, burrata, burrito supreme, burro e salvia, burro fuso,
      butter, buttered corn, buttered peas, buttered popcorn, buttered vegetables, butterfat, buttermilk,
      butteroil, butterscotch, caboc, cacaolat, cachapa, cacik, caciocavallo, cadbury, caerphilly,
      cafe cortado, cafe lagrima, cajeta, caldo tlalpeno, camembert, camenbert, canas rellenas, cantal,
      canutillos, cappuccino, caprese, capuccino, capuchino, capucino, (salted/soft/milk/chewy) caramel,
      caramel (sauce/apple/bar/slice/popcorn/ice cream/shortbread/pudding/cream/candy/custard), carbayon, carlos v, casancrem,
      casein, caseina, caseinate, caseinato, casin, cassata, cathedral city, catupiry, chaas, chanco,
      chandelle, chantilli, chantilly, chedar, cheddar, cheese, cheeseboard, cheestrings, cheesy, cheeto,
      cheez whiz, cheeze, cherries jubilee, cheshire, chetos, chhena, chicha de arroz, chicha venezolana,
      chicken a la king, chicken supreme, chilaquiles, chizitos, choco blanco, chocolate a la taza,
      chocolate abuelita, chocolate buttons, chocolate caliente, chocolate orange, chocolate sublime,
      chocolate truffle, chocolisto, chocomil, chocomilk, chongos zamoranos, chupe de jaiba,
      chupe de mariscos, clabber, clotted, coffee mate, coffeemate, cofler, cola cao, colacao, colanta, colby,
      colcannon, colun, comte, cool whip, copa de chocolate, copa melba, corbatas de unquera, cornete, cotija,
      cottage, cranachan, cream, creamed chipped beef, creamed corn, creamed spinach, creamer, creamsicle,
      creamy, crema, creme, cremosa, cremoso, crowdie, croziflette, crunchie, crunchwrap, cuajada, cuark,
      cuartirolo, curd, curly wurly, dahi, dairy, dairylea, dambo, danet, danette, danone, danonino, danup,
      dauphinoise, donofrio, doogh, doritos, double decker, double gloucester, dulce cortado, edam, elmlea,
      elote con (mayonesa/queso/crema), elote en vaso, elote preparado, elotes, emental, emmental, emmenthal,
      emparmesanado, enchilada, enfamil, enfrijolada, ensalada capresse, ensalada griega, ensure, entomatada,
      epoisses, esquite, estrogonof, faisselle, feta, filadelfia, filmjolk, flao, flat white, fondue, fontina,
      formaggio, formula infantil, frappe, frappuccino, frapuccino, frapuchino, fromage, froyo, fudge,
      fudgesicle, galao, galaxy bar, ganache, ganashe, gauda, gelatina mosaico, ghee, gjetost, gouda, goxua,
      grana padano, granita con panna, grasa butirica, graten, gratin, gratinada, gratinado, graviera,
      greek salad, green bean casserole, greixonera, gruyer, gruyere, h4511, h4512, half and half, half half,
      halloumi, haloumi, halumi, havarti, haydari, hershey, horiatiki, hot choc, hot chocolate, hot cocoa,
      huancaina, huarache, humita, idiazabal, ilolay, infant formula, intxaursaltsa, iogurt, iskender,
      jamoncillo, jet chocolate, jocoque, junket, kadhi, kashk, kasseri, kaymak, kefalotyri, kefir, khoya,
      kinder, kiri, klim, klondike, knickerbocker, kottbullar, kranky, kumis, kunefe, la vaca que ria, laban,
      labneh, lacasito, lactalbumin, lactalbumina, lactea, lacteo, lactitol, lactoalbumina, lactoferrin,
      lactoferrina, lactoglobulin, lactoglobulina, lactonesa, lactosa, lactose, lactosuero, lactulosa,
      lactulose, ladoo, lagrima de cafe, lait, lassi, latte, latticini, laughing cow, lebneh, leche, lechera,
      leek and potato soup, leite, licuado, limburger, livarot, llapingacho, loaded baked potato soup,
      locro de papa, locro ecuatoriano, lomo a la pimienta verde, lonchas fundir, lunchables, m ms, macchiato,
      machiato, mahalabia, makhani, malai, mamia, mamut, manchego, mandoca, manjarate, manjarblanco, manouri,
      mantecoso, manteiga, mantekilla, mantequila, mantequilla, maranuelas, mars bar, masala chai, mascarpon,
      mascarpone, mashed potato, maxibon, mazamorra antioquena, mbeju, melanzane, mendicrim, merengada,
      mexican street corn, micellar, milk, milkfat, milkshake, milky way, milkybar, miloja, mizithra, moca,
      mocaccino, mocachino, mocha, mokaccino, monterey jack, morbier, movie popcorn, mozarela, mozarella,
      mozzarela, mozzarella, mr whippy, muenster, muhallebi, muller corner, muller light, munster, musarela,
      muzarela, muzzarella, nacho fries, nachos, nata, natilla, nesquick, nesquik, neufchatel, nido, obleas,
      onion dip, onken, orange julius, paipa, paleta de (crema/leche/vainilla), paleta payaso, pan de bono,
      pan de yuca, panacota, panacotta, panchineta, pandebono, pandeyuca, paneer, panir, pannacotta,
      pantxineta, paprikash, parmentier, parmesan, parmesana, parmesano, parmigiana, parmigiano, pastel ruso,
      pategras, payasam, peach melba, pecorino, pediasure, pepper jack, peppercorn sauce, permeado de suero,
      petisuis, petit de fresa, petit suisse, philadelphia, phirni, ploughman s, ploughmans,
      pollo a la normanda, pollo tandoori, port salud, port salut, posset, postrecito, poutine,
      princesa chocolate, protein shake, proteina de suero, proteinas del suero, provola, provoleta,
      provolone, puleva, pure de papa, pure de patata, quality street, quark, quattro formaggi, quavers,
      queijo, quesabirria, quesadilla, quesadillo, queso, rabri, raclette, raita, rajas poblanas, ranfanote,
      rasmalai, reblochon, red leicester, reddi wip, redi whip, reggiano, requeijao, requeson,
      rice krispie treat, ricota, ricotta, rikota, risoto, risotto, rissoto, rocklets, rulo de cabra, sabajon,
      saga blue, sahlab, saint paulin, salsa a la pimienta, salsa de pimienta, san simon, sancor, sandesh,
      sardo, sauce normande, sauce supreme, scalloped potato, scamorza, serenisima, serenito,
      shake de chocolate, shamrock shake, shrikhand, siete cueros, similac, skyr, slim fast, smarties,
      smetana, solterito, sopa azteca, sopa de tortilla, sopa poblana, sopa tarasca, sopa tlalpena, sope,
      soprole, soupe a l oignon, spinach artichoke, spinach dip, spumoni, stracchino, stracciatella,
      straciatella, stroganof, stroganoff, stroganov, strogonoff, suero atollabuey, suero costeno,
      suero en polvo, suero hidrolizado, suero lactico, sutlac, swedish meatballs, syllabub, syrniki,
      tacos dorados, taleggio, tandoori chicken, tete de moine, tetilla, tetrazzini, thai tea,
      three musketeers, tikka, tilsit, tlayuda, toddy, tofe, toffee, tostada de tinga, tranchete,
      trufa de chocolate, truffade, tvorog, tybo, tzatsiki, tzatziki, umm ali, veloute, velveeta, vichisoise,
      vichissoise, vichyssoise, viennetta, viili, wensleydale, werther, wey protein, whey, whipped topping,
      white chocolate, wispa, wotsits, yakul, yakult, ymer, yoghito, yoghourt, yoghurt, yogourt, yogur,
      yogurt, yogurth, yomi, yox`,
    free: `
      (apple/body/cookie/cocoa/cacao/shea/mango/pumpkin) butter, (butter/lima) bean, (hand/face/shaving/sun/
      body/foot/eye/night/shoe/barrier/nappy/hair) cream, (latte/cappuccino/coffee/tea/chai/flat white/
      macchiato/mocha/porridge/smoothie/milkshake) with PLANTA milk, (latte/capuchino/cappuccino/cafe/cortado/
      macchiato/flat white/mocha/te/chai/batido/licuado/arroz) (con/de) (leche/bebida) (vegetal/de PLANTA),
      (leche/bebida/nata/queso/crema/mantequilla/manteca/grasa/yogur/helado/mozzarella) vegetal, (leche/nata/
      queso/quesito/crema/mantequilla/manteca/yogur/yogurt/requeson/latte/parmesano) de PLANTA, (leche/queso/
      yogur/crema/nata/helado) (a base de/de bebida de/de leche de) PLANTA,
      (mantequilla/crema) de PLANTA (cremosa/suave/crujiente), (plant/nut/seed/non dairy/plant based/
      sunflower seed/pumpkin seed/tiger nut) (milk/yogurt/cream/cheese/butter/creamer),
      (rice/corn/oat/fish/crab/potato) cake, PLANTA (milk/yogurt/yoghurt/cream/butter/cheese/latte/cappuccino/
      macchiato/flat white/milkshake/creamer/mylk), PLANTA milk (latte/cappuccino/flat white/yogurt/macchiato/
      chai latte/chai/ice cream/porridge/smoothie/hot chocolate), batido de (frutas/agua/proteina vegetal),
      bean curd, black pudding, butter lettuce, cortado (en/a/por/fino), cottage pie, cream cracker,
      cream of (tartar/coconut/wheat/rice), cream soda, creamy PLANTA, crema (hidratante/solar/corporal/
      facial/antiarrugas/dental/depilatoria/balsamica/de manos/de dia/de noche/de afeitar/de zapatos/
      para zapatos), crema de (cacahuate/cacahuete/mani/cacao/mani/manos/dia/noche/marron/castanas/sesamo/
      tahini/datiles/balsamico/vinagre/calzado/membrillo), crema para (rozaduras/manos/pies/afeitar/zapatos),
      custard apple, diente de leche, head cheese, leche (corporal/limpiadora/hidratante/de magnesia/de tigre/
      solar/desmaquillante), manteca (vegetal/iberica/colorada), manteca de (cerdo/cacao/karite/mani/
      cacahuate/cacahuete/coco/palma/chancho/puerco/pato),
      mantequilla de (cacao/karite/manzana/semilla de girasol), milk of magnesia, milk thistle,
      pez mantequilla, plant milk latte, queso de (cerdo/puerco/chancho/cabeza), steak and kidney pudding,
      white pudding`,
  },
  eggs: {
    has: `
      a caballo, a lo pobre, aioli, ajja, ajo arriero, ajoaceite, ajolio, albumen, albumin, albumina, ali oli,
      alioli, all i oli, allioli, american breakfast, arrollado primavera, arroz a la cubana,
      arroz con costra, arroz mixto, arroz paisa, arroz trifasico, ave palta, avgolemono, bacalao a bras,
      bacalao dorado, bacalhau a bras, baconnaise, balut, benedict, blanquillos, breakfast burrito,
      breakfast sandwich, breakfast taco, capuchina, castagnole, causa (limena/rellena/de atun/de pollo),
      causa de pollo, causa limena, causa rellena, chakchouka, chef salad, chovi, chupe de queso,
      clara (pasteurizada/pasteurizadas/montada/en polvo/liquida/batida), claras, cloud bread, clover club,
      cocada, conalbumin, conalbumina, coronation chicken, crab salad,
      crema (catalana/pastelera/inglesa/quemada/volteada), creme caramel, desayuno americano, desayuno chapin,
      desayuno ingles, desayuno tipico, duelos y quebrantos, e1105, egg, egg cups, eggo, eggy,
      ensalada campera, ensalada de col, ensalada de gallina, ensalada de papa, ensalada de patata,
      ensalada de pollo, ensalada rusa, esponjado de curuba, foo young, frittella, fu yung, gazpachuelo,
      genoise, glasa real, gribiche, guevo, gyeran, hellmann s, hellmanns, huevina, huevo, kewpie, kuku sabzi,
      lengua a la vinagreta, ligeresa, lisozima, livetin, livetina, lysozyme, macaroon, mahonesa, marie rose,
      marshmallow fluff, masa genovesa, matambre, mayo, mayoketchup, mayonaise, mayonesa, mayoneza,
      mayonnaise, mcchicken, menemen, merengon, merengue, meringue, mil islas, miracle whip, mirza ghasemi,
      montecado, oeuf, ojja, olivier, omurice, ovalbumin, ovalbumina, ovoalbumina, ovoglobulin, ovoglobulina,
      ovomucin, ovomucina, ovomucoid, ovomucoide, ovoproducto, ovos, ovotransferrin, ovotransferrina,
      ovovitelina, ovovitellin, palta reina, pan de horno, papa rellena, papas rotas, pasta al huovo,
      pastel de papa, pastel de pollo, pastel vasco, pastiera, patatas a la importancia, perico,
      picadillo andaluz, pichanga, piperade, piperrada, pique macho, polvorosa, ponche romano, porto flip,
      prawn sandwich, quindim, ranchera dressing, reina pepiada, revueltillo, revuelto, rocoto relleno,
      roscos fritos, royal icing, russian salad, sabich, salpicon de ave, salpicon de pollo,
      salsa (holandesa/bearnesa/tartara/golf/rosa), salsa andaluza, salsa cocktail, salsa golf, salsa ligera,
      salsa rosa, salsa rosada, salsa samurai, salsa tartara, salsa tartare, scramble, scrambled, shakshouka,
      shakshuka, silpancho, sopa de picadillo, stracciatella soup, strapatsada, struffoli, suspiro, tamago,
      tamagoyaki, tamal criollo, tartar sauce, tartare sauce, tocinillo, tocino de cielo,
      tomate relleno de atun, torta pasqualina, tortilla, tortilla de, trancapecho, uevo, vitelina, vitellin,
      whiskey sour, yema, zapallitos rellenos, zarangollo, zeppole, zinger`,
    free: `
      (rice/tapioca/chia/black/white/steak and kidney) pudding,
      (chocolate/easter/creme/cream/vegan/fake) egg, (flour/corn/wheat/wholemeal/spinach) tortilla,
      (rice/corn/oat/potato) cake, black pudding, cake de arroz, cervezas claras,
      concha (negra/de abanico/de mar), corn cake, custard apple, custard powder, de mayo, fresh pasta sauce,
      huevo (vegano/sorpresa), huevo de (chocolate/pascua), huevo kinder, kinder egg, masa de tortilla,
      oat cake, pancake syrup, pastel de papa sin huevo, potato cake, revuelto de tofu, rice cake,
      scrambled tofu, sopa de tortilla, tofu revuelto, tofu scramble, tortilla (chip/wrap/soup/press),
      tortilla de (maiz/trigo/harina/arroz/avena/espelta/centeno/nopal/nopales/garbanzo/garbanzos/yuca/
      harina de trigo/harina de maiz), tortilla integral, tortillas, tortitas de (arroz/maiz), waffle fries,
      waffle iron, white pudding, yema de (esparrago/esparragos/dedo)`,
  },
  nuts: {
    has: `
      acaju, alfoncigo, almendra, almendrada, almond, almondine, amandine, amarettini, amendoa, amlou,
      anacardium, anacardo, arachis, avellana, badam halwa, badam milk, badrijani, bang bang, banket,
      banketstaaf, bertholletia, bliss ball, bolita energetica, bonobon, bordaloue, botana mixta,
      botanas surtidas, brazils, brittle, bun bo nam bo, cacaguate, cacahuate, cacahuet, cacahuetada,
      cacahuete, caju, cajuzinho, calcots, calisson, carapulca, carapulcra, carya, cascaruja, cashew,
      castagnaccio, castana, catania, catanies, cerkez tavugu, chestnut, chikki, chironji, chocolate dubai,
      chocolate ibarra, chocolate mayordomo, chocolate turtle, chocoteja, churchkhela, circassian chicken,
      cobnut, coquito de brasil, corylus, costrada, cracker jack, crema di nocciole, creme de marrons,
      crocante, crocanti, crocanty, dan dan mian, date ball, delicia turca, dom rodrigo, dominosteine, domoda,
      dubai chocolate, duvalin, encacahuatada, encacahuatado, energy ball, ensalada thai,
      espinacas a la catalana, fesenjan, fesenjoon, filbert, florentino, franchipan, frangipan, frangipane,
      fruto de cascara, fruto seco, frutos con cascara, gado gado, galette de reyes, galette des rois,
      garapinada, garapinado, garrapinado, gazpacho blanco, georgalos, gevulde speculaas, gianduiotti,
      gianduiotto, goober, groundnut, guatita, guirlache, guylian, hanuta, hazelnut, hickory, honey bunches,
      inchicapi, jif, jordans crunchy, juglans, kadayif, kaju, kare kare, ketoprak, kind bar, kransekake,
      krokant, lara bar, larabar, lebkuchen, lindor, lokum, maafe, macadamia, mafe, mani, manicho, manisero,
      manner wafers, mantecol, maranon, marathon bar, marron glace, marzipanbrot, massaman,
      mazamorra cordobesa, mazarin, menjar blanc, merey, mozart kugel, mozartkugel, mr goodbar, mughlai,
      muhamara, nakd, navratan, neapolitaner, nogal, noisette, nougatine, nucato, nucrem, nuegado, nues, nuez,
      nussecke, nussecken, nusskuchen, nusstorte, nut, nutrageous, nutty, orgeat, pacana, pacoca, palanqueta,
      pan de higo, panang curry, panforte, panpepato, pastilla, payday, pb and j, pb j, pb2, pbj,
      pe de moleque, peanut, pecan, pecana, pecel, pepitoria, perfect bar, peshwari naan, picoteo surtido,
      pignoli, pignolia, pinenut, pinoli, pinon, pinonada, pinonate, pinus pinea, pipian, pistache, pistachio,
      pistacho, pistacia vera, pkhali, planters, pralin, princess cake, prinsesstarta, prunus amygdalus,
      prunus dulcis, qatayef, ricciarelli, rocher, sacha inchi, salvitxada, satay, sate, satsivi, sellou,
      shahi paneer, siomay, skippy, spekulaas relleno, star bar, student mix, sun pat, sunpat, suya,
      tarta de mondonedo, tarta mondonedo, tejas de manjar, topic bar, torta caprese, torta della nonna,
      torta di nocciole, toscakaka, toucinho do ceu, trail mix, turkish delight, turtles candy,
      vanillekipferl, vegan parmesan, vizzio, walnut, xinxim, zimtsterne`,
    free: `
      (ginger/grape/soy/soya/corn/tiger/chufa/doughnut/dough/wing/palm/betel/areca/lug/kola/cola) nut,
      almendra de cacao, almendra de mar, castana de agua, champinon castana,
      chestnut (mushroom/button mushroom), mole de olla, nuez de adan, nuez de cola, nuez de moscada,
      nuez moscada, water chestnut`,
  },
  shellfish: {
    has: `
      ^tigres, abalone, abulon, allo scoglio, almeja, almejon, amaebi, ameijoas, arroz a la marinera,
      arroz con cosas, arroz del senorito, banh xeo, barnacle, belacan, belachan, berberecho, bigaro,
      bogavante, buey de mar, bun mam, bun rieu, busano, caixetes, calamar, calamare, calamaretis,
      calamaretti, calamari, calamaro, calamarsito, callo de hacha, camarao, camaron, camaroncillo, canailla,
      cangrejada, cangrejo, carabinero, caracol, caracola de mar, caranguejo, carrucho, centolla, centollo,
      changurro, char kuey teow, chipi chipi, chipichipi, chipiron, chirla, chitin, chitosan,
      choco a la plancha, choco con (papas/patatas/habas/garbanzos), choco en su tinta, choco frito, chocos,
      cholga, chopito, choquito, choro, chupe de (camarones/jaiba/mariscos/loco), cigala, clam, clambake,
      clochinas, cloisses, clotxinas, cockle, coctel campechana, conch, concha asada, concha de abanico,
      concha negra, concha prieta, coquille, coquina, cozze, crab, crabmeat, crawdad, crawfish, crayfish,
      crevette, crustacean, crustaceo, cuttlefish, dungeness, ebi fry, empanada de macha, encocado, escargot,
      escopinas, escupinas, espardena, espardenya, esquila, fritto misto, frittura di paranza, frittura mista,
      fruits de mer, fruto de mar, frutos del mar, frutti di mare, galera, gamba, gamberi, gambero, gambon,
      garides, gejang, geoduck, gibia, ginataang alimango, glucosamina, glucosamine, goi cuon, goong, guacuco,
      haemul pajeon, har gau, hipon, homard, hotate, hoy tod, huitre, insalata di mare, jaiba, jibia, juey,
      kaki fry, kalamarakia, karides, kepiting, krill, krupuk, lagosta, laksa, langosta, langostin,
      langostino, langoustine, lapa, limpet, lobster, loco con mayonesa, loco de mar, locos, longueiron,
      low country boil, lubrigante, macha a la parmesana, machas, mam tom, mar y montana, mar y tierra,
      mariscada, mariscal, marisco, marisquito, marron australiano, megillon, mejillon, midye dolma, mollusc,
      mollusk, molusco, moules, mussel, nakji, nasi lemak, navaja, navajuela, necora, nero di seppia,
      ocean stick, octopus, ojingeo, opihi, oreja de mar, ormer, palabok, palito de (cangrejo/mar),
      pancit malabon, pepino de mar, pepitona, percebe, periwinkle, pescatora, piangua, picoroco, pla muek,
      polpo, polvo a lagareiro, pota, poton, prawn, pulpo, puntilla frita, puntillas, puntillita, quahog,
      quisquilla, quitina, quitosano, raba, razor shell, rollito de verano, rollito vietnamita, romeritos,
      salmorreta, salsa americana, salsa xo, sambal, sannakji, scallop, scampi, sea cucumber, sea food,
      sea stick, seafood, sepia, sepionet, seppie, shell fish, shellfish, shirmp, shrimp, snail, soft shell,
      squid, surf and turf, surf n turf, taco gobernador, tallarina, tellerinas, tellina, terasi, tomalley,
      tostada de (camaron/pulpo/jaiba/ceviche), txangurro, verdigon, vieira, vietnamese summer roll,
      volandeira, vongole, whelk, winkle, yabby, zamburina`,
    free: `
      (hongo/seta/champinon) (ostra/de ostra/de cardo), (oyster/king oyster/lobster) mushroom, (vegetable/
      veggie) (paella/gyoza/dumpling/spring roll/sushi/ramen/chow mein/broth/stock/soup/burger/fried rice/
      samosa/wonton/curry/lasagne), caracol de (hojaldre/canela/chocolate/pasta/crema), caracol de pasta,
      chicken paella, crab apple, hongo ostra, navaja (suiza/de afeitar), oyster cracker,
      paella (vegetal/vegetariana), paella de (pollo/verduras/carne/conejo/pollo y conejo/setas),
      pasta caracol, pasta conchitas, seta de ostra, sopa de conchitas, vegetable oyster, vegetable paella`,
  },
  fish: {
    has: `
      ^bonito, ^cornalitos, ^dorada, ^doradas, ^encebollado, ^lisa, ^raya, a lo macho, abadejo, acciughe,
      accra, acedia, aceituna rellena, acras, aguja (azul/palada), aguja azul, aguja palada, ahi, aladroque,
      albacore, alici, aligote, all i pebre, amberjack, anago, anchoa, anchoiade, anchois, anchoves,
      anchoveta, anchovy, anguila, angula, ankimo, aphia, arapaima, arenque, arroz caldero, arroz de tamboril,
      atun, bacaladilla, bacalado, bacalao, bacalhau, baccala, bacoreta, bagna cauda, bagoong, bagre, bakalao,
      bakaliaros, balik ekmek, bangus, barbel, barbo, barracuda, barramundi, barrilete, basa, bass, besugo,
      bloater, blue grenadier, bocachico, bocarte, boqueron, botarga, bottarga, bourride, branzino, bream,
      breca, brill, brotola, butterfish, ca kho, caballa, cabinza, cabracho, cabrilla, cachama, caldeirada,
      caldero del mar menor, caldillo, caldo largo, canh chua, capelan, capelin, captain birdseye, carp,
      carpa, catfish, ceebu jen, cha ca, chanquete, char, charal, cherna, cherne, chicharro,
      chicken of the sea, chilcano de (cabeza), chippy tea, chupin, cobia, cococha, cod, codfish, coho,
      cojinoba, cojinova, colageno marino, colapez, colatura, coley, conger, congrio, cornalito, corviche,
      corvina, cou cou, croaker, curry rojo thai, curry verde, curvina, dashi, dogfish,
      dorado a la (parrilla/plancha/pizza), dorado de rio, eel, eglefino, elver, ensalada murciana, eomuk,
      escabecheng, escorpora, escoveitch, escovitch, esgarraet, esgarrat, esmedregal, espadin, espeto,
      esqueixada, esterlete, estornino, esturion, finnan haddie, fish, fishball, fishsticks, fletan, flounder,
      forshmak, fumet, gallineta, gallo (frito/a la plancha/rebozado/al horno), gallos san pedro, gamitana,
      garum, gefilte, gefiltefish, gentleman s relish, gentlemans relish, gilda, gilthead, green curry,
      green goddess, grouper, guachinango, gulai ikan, gurnard, haddock, hadock, hakarl, hake, halibut,
      hamachi, hamsi, herring, hipogloso, hoki, hondashi, huachinango, hueva, huss, ictiocola, ikan bakar,
      ikura, isinglass, janssons frestelse, janssons temptation, japuta, john dory, john west, jurel,
      kaeng som, kaisendon, katsuo, katsuobushi, kingfish, kingklip, kipper, kokotxa, lamprea, lamprey,
      lampuga, larb, lebranche, lenguado, ling, llampuga, lomilomi, lorna, lubina, lucioperca, lumpfish,
      lutefisk, lutfisk, macarela, macarella, macher jhol, machher jhol, mackarel, mackerel, maeuntang,
      mahi mahi, mahimahi, maigre, makerel, manduvi, marine collagen, marmitaco, marmitako, maruca, masago,
      masgouf, meagre, medregal, meen curry, megrim, melva, mentaiko, merlan, merlusa, merluza, merluzilla,
      merluzzo, mero, milkfish, misoyaki, mojama, mojarra, mojete, monkfish, moqueca, moraga, moray,
      morena frita, morralla, mugil, mujol, mullet, nam pla, nam prik, nicuro, nuoc cham, nuoc mam, oblada,
      ochazuke, odeng, oilfish, omega 3, onigiri, opah, orata, otak otak, pacu, pad kra pao, pad krapow,
      pagel, pagro, paiche, paksiw, palometa, pampano, panang, panga, pangasius, papaya salad, pargo,
      parrocha, patarashca, peixada, peixe, peje, pejerrey, pejesapo, pempek, perca, perch, pescada,
      pescadilla, pescado, pescao, pesce, pez, pez vela, pezcado, pho, picuda, pijota, pike, pil pil,
      pilchard, pintarroja, pipirrana, piquillos rellenos, pirao, pirarucu, pissaladiere, pixin, pla ra,
      plaice, platija, plokkfiskur, poisson, pollack, pollak, pollock, pomfret, pompano, porgy, porrusalda,
      potaje de vigilia, psarosoupa, purrusalda, putanesca, rakfisk, rape, ray wing, red curry paste,
      red thai curry, redfish, reineta, remojon, robalo, rock and chips, rockfish, rodaballo, roe, sabaleta,
      sabalo, sablefish, saboga, saikyo, sailfish, saithe, salmon, salmonete, salsa inglesa,
      salsa lea perrins, salsa perrins, salsa verde italiana, saltfish, sama, samkeh, san martino, sangacho,
      sardina, sardine, sardinilla, sargo, saumon, sayadieh, scad, scrod, seabass, seafood pie, selyodka,
      seriola, shad, sheepshead, shiokara, shirako, shuba, shui zhu yu, sierra en escabeche, sierra frita,
      sild, siluro, sinigang na isda, skate wing, skipjack, smelt, smokie, smorgasbord, smorrebrod, snapper,
      snoek, soba noodles, sockeye, sole, solla, som tam, som tum, songshu yu, spigola, sprat, stargazy pie,
      starkist, stockfish, sturgeon, sudado, summer roll, sunomono, surstromming, surubi, swai,
      tacos ensenada, tambaqui, tapaculo, tapenade, tarpon, tenca, thai curry paste, thai red curry,
      thieboudienne, thunnus, tigerfish, tikin xic, tilapia, tobiko, tom kha, tomate relleno, tonnato, tonno,
      tramboyo, trout, trucha, tuna, turbot, txitxarro, ukha, unadon, unagi, unaju, urta, van camps,
      ventresca, verdel, viudo de capaz, wahoo, walleye, whitebait, whitefish, whiting, worcester, yamu,
      yellowtail, zander, zarandeado`,
    free: `
      (agua/nieve/jugo/mermelada/licor/queso/dulce/miel) de tuna, (manzana/tarta de) reineta, (vegetable/
      veggie) (paella/gyoza/dumpling/spring roll/sushi/ramen/chow mein/broth/stock/soup/burger/fried rice/
      samosa/wonton/curry/lasagne), char broiled, char grilled, char siu, emperador galletas,
      galletas emperador, gummy fish, manzana reineta, nopal y tuna, omega 3 de (algas/lino/chia),
      omega 3 vegetal, peces de colores, pez de chocolate, pez de goma, rape (seed/oil), reineta del bierzo,
      roe deer, sudado de (pollo/res/carne), swedish fish, tuna (roja/verde/blanca/de nopal/xoconostle)`,
  },
  pork: {
    has: `
      (croqueta/croquetas) de (jamon/cocido/puchero/chorizo), ^cocido, ^magro, ^picada, ^prietas, ^secreto,
      achicalada, adobada, adobo arequipeno, al pastor, alcapurria, alheira, altoids, alubias de tolosa,
      andouille, andouillette, androlla, angels on horseback, antipasti, antipasto, ants climbing a tree,
      arrollado, arroz con gandules, asado completo, asado de boda, aspic, babi, baby back, bacon, baicon,
      bak kut teh, bakut teh, baloney, bavarois, bavaroise, beicom, beicon, beycon, bicol express, bigos,
      bisbe, blanquet, bo ssam, boar, bockwurst, boerewors, bollito misto, bologna, bolonia, bondiola, bossam,
      boston baked beans, boston butt, botelo, botifarra, botillo, boudin, bratwurst, brawn, brunswick stew,
      buche, bull blanc, bun thit nuong, buta, butadon, butelo, butifarra, cabano, cabecero, cabezada,
      caldo gallego, callos, camaiot, cana de lomo, candy corn, cap i pota, capicola, capocollo, carcamusas,
      carne en su jugo, carne enchilada, carnes frias, carnitas, carolina bbq, carrillada iberica,
      carrillera iberica, cassoeula, cassoulet, causeo, cecina (enchilada/de cerdo/adobada),
      cecina de la selva, cecina enchilada, cerda iberica, cerdo, cervelat, cevapcici, cevapi, chamorro,
      chancho, charcuteria, charcuterie, chashu, chaufa especial, chicharron, chilorio, chimi dominicano,
      chimichurri dominicano, chipolata, chistorra, chitlins, chitterlings, chope, choricito, choriso,
      chorizo, chorrillana, chosco, choucroute, chucherias, chuches, chuleta, churrasco de lomito,
      cinco jotas, cinta de lomo, cochinillo, cochino, cochon, coddle, codillo, cold cuts, coldcuts,
      collard greens, collards, com tam, coppa, cortezas, costilla, costillar, cotechino, cozido, crackling,
      crispy pata, crubeens, cuche, cuchi, cuerito, culatello, cumberland ring, denver omelet,
      denver omelette, devils on horseback, dinuguan, discada, dongpo, dwaeji, e441, eisbein, embutido,
      escudella, espetec, espinazo, fabada, fatback, feijoada, fiambre, fiambrin, frankfurt, frankfurter,
      franks, fricase, frijolada, frijoles antioquenos, frijoles charros, frijoles con veneno,
      frijoles refritos, fritada, fritanga, frosted pop tarts, fruit pastilles, full monty breakfast, galtes,
      gammon, gamon, gelatin, gelatina, gelatine, german potato salad, golabki, golonka, golosinas, gominola,
      gomita, gorrino, grenetina, gricia, griot, griyo, guanciale, guarro, guijuelo, guiso de lentejas, gummy,
      hallaca, ham, haribo, hartleys jelly, haslet, hayaca, head cheese, hog, hong shao rou, hoppin john,
      hormel, hornado, huevos a la flamenca, hunter chicken, iberico, jabali, jabugo, jagerwurst, jambon,
      jamon, jamonada, jamoneta, jell o, jello, jelly baby, jelly cubes, jeyuk, jimmy dean, johnsonville,
      jokbal, judiones de la granja, kabanos, kakuni, kassler, khao kha moo, kielbasa, kimchi jjigae,
      knackwurst, kotlet schabowy, krakauer, kransky, lacon, landjager, lap cheong, larb moo, lard, lardo,
      lardon, leberkase, lechon, lechona, leitao, lentejas a la riojana, lentejas estofadas, lil smokies,
      linguica, lion s head, lions head meatballs, little smokies, liver pudding, livermush, loaded potato,
      locro, lomito palta, lomo (embuchado/iberico/adobado/en adobo/de cerdo/de orza/ahumado/canadiense/
      curado/a la sal), lomo de cabeza, lomo en salsa, lomo mechado, lomo relleno, lonche de pierna,
      longanicilla, longaniza, longganisa, longsilog, lonza, luncheon meat, maiale, malaya, mallow,
      malvabisco, malvavisco, manitas, marrano, marshmallow, masmelo, matambre a la pizza, matambrito,
      matriciana, mcrib, meat lovers, menudo con pata, mettwurst, michirones, mixed grill, mofongo,
      mogul arcor, mondongo, montado de lomo, moo ping, moo shu, morcilla, morcipan, morcon, moronga, morro,
      mortadela, mortadella, morteau, moruno, mu shu, nacatamal, nam tok moo, nduja, nem nuong,
      nube de azucar, olla ferroviaria, olla podrida, oreja a la plancha, oreja con tomate, oscar mayer,
      ositos de goma, paio, paleta (iberica/serrana/cocida/de cerdo/de bellota), paleta cocida,
      paleta sandwichera, paletilla iberica, pan con asado, panceta, pancetta, panditas, panseta, panzeta,
      papada, parrilla mixta, parrillada, pasteles puertorriquenos, pata negra, patasca, patatas a la riojana,
      peeps, peperoni, peperonni, pepperoni, pepsin, pepsina, percy pigs, pernil, petit sale,
      picana boliviana, pickled pigs feet, piglet, pizza especial, pizza supreme, pljeskavica, pluma iberica,
      poc chuc, porc, porceddu, porchetta, porcina, porcine, porcino, porco, pork, porotos con riendas,
      porqueta, pote asturiano, pote gallego, potee, pozole, presa de paleta, presa iberica, pringa,
      prosciuto, prosiutto, puchero andaluz, puerco, pupusa revuelta, queso cabeza,
      queso de (cerdo/puerco/chancho/cabeza), queso de cabeza, rafute, rasher, red beans and rice,
      refried beans, rellena de sangre, rib rack, ribs, rice krispies treats, rillons, rojoes, rumaki,
      s mores, sajonia, salame, salamin, salceson, salchicha, salchipapa, saleme, salo, samgyeopsal,
      sandwich de lomito, sarma, sartenada, saucisson, sausage, sausagemeat, schwein, schweinebraten,
      schweinefleisch, schweinshaxe, scrapple, scratchings, secallona, serdo, shogayaki, sinigang na baboy,
      sisig, siu yuk, smores, sobrassada, solomillo al whisky, soondae, soppressata, sopressata, souse, spam,
      spare rib, spareribs, speck, split pea soup, starburst, strutto, suckling pig, sundae coreano,
      suprema rellena, sus scrofa, szalonna, szekely gulyas, tacacho, taco campechano,
      taco de (cueritos/buche/maciza/trompa/nana), taco de canasta, taco de pastor, tamal, tasso, teewurst,
      thit kho, thuringer, tocilog, tocineta, tocino, tonkotsu, torresmo, torrezno, tortilla rellena,
      tostada de pata, toston asado, toston de arevalo, toucinho, tourtiere, tres golpes, trevelez,
      trifle with jelly, tripleta, trotter, trululu, twice cooked, txistorra, vienesa, vigoron, wedge salad,
      weiner, weisswurst, western omelet, western omelette, wiener, wurst, wine gum, zampone, zarajo, zenu, zurek,
      zurrapa`,
    free: `
      chicharron de harina,
      (all beef/vegetable/veggie/vegetarian/meatless/meat free/quorn/mushroom/carrot/coconut/
      seaweed) (sausage/hot dog/frank/gelatine/gelatin/bacon/ham/jerky/mince), (gelatina/grenetina) (bovina/
      vegetal/halal/kosher/de agar/de algas), (jamon/jamon cocido/jamon york/jamoncito/bacon/beicon/tocino/
      tocineta/panceta/salchicha/salchicha frankfurt/salchicha fresca/salchicha tipo frankfurt/chorizo/
      longaniza/butifarra/salami/salame/salchichon/pepperoni/peperoni/mortadela/morcilla/fiambre/fuet/lacon/
      chuleta/costilla/costillar/pernil/hot dog/perrito caliente/perrito/frankfurt/vienesa/embutido/
      carrillera/carrillada/manita/secreto/gelatina/grenetina/chicharron/chicharrones/torrezno/sobrasada/pate/
      pozole/carnitas/cecina/cocido/adobada/al pastor/papada/oreja/morro/codillo/arrollado/manteca/magro/lomo/
      solomillo/pierna/locro/callos/mondongo/parrillada/croqueta/empanada) (de/a base de/hecho con/
      hecha con) CARNE, (jamon/salchicha/fiambre/salchichon/chorizo) de (pechuga/pierna/carne) de CARNE,
      (salchicha/chorizo/embutido/morcilla) vegetal, (vegetable/veggie) (paella/gyoza/dumpling/spring roll/
      sushi/ramen/chow mein/broth/stock/soup/burger/fried rice/samosa/wonton/curry/lasagne), CARNE (bacon/ham/
      sausage/salami/pepperoni/frankfurter/frank/hot dog/chorizo/rasher/gelatin/gelatine/rib/bratwurst/
      mortadella/bologna/crackling/luncheon meat/wiener/kielbasa/smoked sausage/gyoza/dumpling/jerky),
      asado de costilla, bife chorizo, bife de chorizo, bun cha gio, caldo de costilla, chicken (sausage/
      frankfurter/ham/hot dog/salami/frank/chipolata/bratwurst/gyoza/dumpling/apple sausage/smoked sausage/
      fried rice), chuleta de (sabana/lomo alto), gelatina sin sabor vegetal, hot dog bun,
      jamon cocido de pechuga de pavo, mallow root, manteca (vegetal/de cacao/de karite/de mani/de cacahuate/
      de vaca/clarificada), marshmallow root, pan de (perrito/perritos/hot dog/pancho/panchos),
      papada de merluza, picada de (ternera/pollo/res/pavo/vacuno), queso iberico, tocino de cielo,
      vegetable gelatine`,
  },
  soy: {
    has: `
      (salteado/wok/arroz/noodles/tallarines/pollo/ternera/verduras) (al wok/estilo chino/oriental/con soja),
      aburaage, ades, agedashi, alpro, arroz aeropuerto, bean curd, bean paste, beancurd, carne vegana,
      carne vegetal, cheonggukjang, chi jau cuy, chi jau kay, chicken adobo, chifa, chop suey, chorizo vegano,
      chorizo vegetariano, doubanjiang, douchi, drunken noodles, dumpling sauce, edamame, eel sauce,
      frijol negro fermentado, fu zhu, galaxy chocolate, gardein, glycine max, hamburguesa vegana,
      hamburguesa vegetal, hamburguesa vegetariana, heura, hot and sour soup, hot pot, hvp, impossible burger,
      inari, inarizushi, jugo maggi, kam lu wantan, kecap, ketjap, kinako, korean bbq, liquid aminos,
      maggi seasoning, mapo doufu, marinada asiatica, miso, mukimame, natto, nuggets veganos, okara,
      okonomiyaki sauce, pad kee mao, pork adobo, proteina texturizada, proteina vegetal hidrolizada,
      proteina vegetal texturizada, salchicha vegana, salsa anguila, salsa maggi, salsa negra, salsa oriental,
      shabu shabu, soia, soja, sojasun, sopa agripicante, soy, soya, soyabean, soybean, soylent, soynuts,
      soyrizo, tahu, tamari, taypa, tempe, tempeh, teppanyaki, texturizado, ti pa kay, tocino vegetariano,
      tofu, tofurky, tonkatsu sauce, tonyu, tvp, unagi sauce, vegan nuggets, vegan sausage, vegetable protein,
      veggie mince, veggie sausage, vivesoy, wok de, yakiniku, yofu, yong tau foo, yosoy, yuba, zaru soba`,
    free: `
      (tofu/pasta) de garbanzo, chickpea miso, chickpea tofu, miso de garbanzo, soy (celiaco/celiaca/alergico/
      alergica/intolerante/vegano/vegana)`,
  },
  sesame: {
    has: `
      aderezo oriental, ajonjoli, asian slaw, baba ganouj, baba ganoush, baba ganush, baba ghanouj,
      baba ghanoush, babaganoush, barritas de semillas, benne, benniseed, crackers de semillas,
      crema de garbanzo, dan dan, dip de berenjena, dip de garbanzos, ensalada china, ensalada de wakame,
      ensalada wakame, everything but the bagel, everything seasoning, falafel, gingelly, gochujang chicken,
      goma ae, goma dare, goma wakame, gomadare, gomashio, gomasio, halawa, halva, halvah, hommus,
      hot dry noodles, hoummus, houmous, hummous, hummus, humous, humus, jalva, japchae, jerusalem bagel,
      jian dui, jumus, korean fried chicken, mezcla de semillas, meze, mezze, middle eastern dip,
      mix de semillas, mixed seeds, moutabal, multiseed, mutabal, mutabbal, omega seed mix, pan con semillas,
      pasteli, seed bar, seed crackers, seeded bagel, seeded bread, seeded bun, seeded roll, semillas mixtas,
      sesam, sesame, sesamo, sesamol, sesamolina, sesamum, shichimi, tahin, tahina, tahine, tahini, tangyuan,
      tarator, tehina, tehine, til oil, til seeds, togarashi, wakame salad, yangnyeom, za atar, zaatar, zatar`,
    free: `
      mole de olla`,
  },
  mustard: {
    has: `
      achar, aderezo, barbecue sauce, bbq sauce, branston, brassica (nigra/juncea/hirta),
      bread and butter pickle, chow chow, chutney, colman s, colmans, curry en polvo, curry powder, dijon,
      dill pickle, dressing, gherkin, gray poupon, grey poupon, ham glaze, hamburguesa completa,
      indian pickle, kasundi, lime pickle, maille, mango pickle, marinated herring, mizuna, mostacilla,
      mostarda, mostasa, mostaza, moutarde, moztaza, mustard, panch phoron, pancho, pastrami,
      pepinillo agridulce, picalilli, piccalilli, polvo de curry, relish, salsa alemana, salsa barbacoa,
      salsa bbq, sambar, sambhar, sandwich pickle, savora, senf, sinapis, sweet pickle, vinagreta,
      vinaigrette, wasabi`,
    free: `
      mustard free dressing, vinagreta de (limon)`,
  },
  celery: {
    has: `
      apio, apionabo, apium, avecrem, bloody caesar, bolognese, bolonesa, bouillon, broth, buffalo wings,
      caesar cocktail, caldo aneto de verduras, caldo casero, caldo concentrado, caldo de (pollo/carne/
      pescado/verduras/gallina/huesos/res/ternera), caldo de verdura, caldo en cubo, caldo en polvo,
      caldo vegetal, caponata, celary, celeri, celeriac, celeriaco, celery, chicken soup, consome,
      cottage pie, creole sauce, crudites, cubito, cubo de caldo, detox juice, dona gusta,
      gallina blanca caldo, green juice, jugo detox, jugo verde, knorr, levistico, lovage, maggi, minestrone,
      mirepoix, mulligatawny, old bay, osso buco, ossobuco, oxo, pastilla de caldo, pot au feu, ragu,
      seasoning salt, selery, shepherds pie, soffritto, sofrito italiano, sopa de (pollo/verduras/lentejas),
      sopa de verduras, sopa juliana, soup mix, starlux, stock, v8, vegetable juice, vegetable soup,
      veggie platter, veggie sticks, virgin mary, zumo detox, zumo verde`,
    free: `
      `,
  },
  lupin: {
    has: `
      altramuz, cevichocho, chocho, entremoso, entremozo, lupin, lupine, lupini, lupino, lupinus, tarhui,
      tarwi, tauri, tremoco, tremosos`,
    free: `
      `,
  },
  sulphites: {
    has: `
      (carne/ternera/pollo/cerdo/carrilleras/carrillada/rabo/salsa/pera/peras/chorizo/chorizos/cordero/
      cochinillo/pulpo/mejillones/almejas) al (vino/vino tinto/vino blanco/jerez/oporto/pedro ximenez/px),
      aceto, albaricoque seco, almejas a la marinera, apricots dried, arandanos deshidratados,
      arandanos secos, balsamic, balsamico, bioxido de azufre, bisulfite, bisulfito, bisulphite, bordelaise,
      bottled lemon juice, bourguignon, bourguignonne, british sausages, buey a la borgonesa,
      burger de ternera, burger meat, camarones secos, candied fruit, candied peel, cebollitas,
      cereza confitada, cereza marrasquino, cerezas al marrasquino, chabacano seco, chucrut, chutney de mango,
      ciruela pasa, ciruelas secas, cocktail onion, coco deshidratado, coco rallado endulzado, coq au vin,
      craisins, crema balsamica, currants, damasco seco, daube, desiccated coconut,
      dioxido de (azufre/sulfuro), disulfite, disulfito, disulphite, dried (apricot/mango/fruit/apple/peach/
      pear/pineapple/papaya/cranberry/fig/grape), dried fruit, durazno seco, e150b, e150d, e220, e221, e222,
      e223, e224, e225, e226, e227, e228, fruit mix, fruta confitada, fruta desecada, fruta deshidratada,
      fruta escarchada, fruta seca, gamba cocida, gambas congeladas, glace cherry, grape juice,
      guacamole industrial, hamburguesa envasada, hidrogenosulfito, higos secos, horseradish sauce,
      instant mashed potato, jugo de limon embotellado, jugo de uva, langostino congelado,
      langostinos cocidos, lemon juice concentrate, lime cordial, longaniza fresca, maggi pure, malvasia,
      mango seco, maraschino, metabisulfite, metabisulfito, metabisulphite, mincemeat, mixed peel, molasses,
      mosto, mote con huesillos, orejon, papas peladas, papaya deshidratada, pasa de uva, pasas, pasitas,
      peladuras confitadas, pepinillo, pickled onion, pina deshidratada, platano deshidratado,
      preparado de carne picada, pure de papas instantaneo, pure de patata en copos, pure en copos,
      pure instantaneo, rabo de toro, raisin, reduccion de modena, reduccion de px, salchicha fresca,
      salsa bordelesa, salsa px, sauerkraut, smash potato, so2, squash drink, sulfite, sulfito,
      sulfur dioxide, sulfured, sulfuroso, sulphite, sulphur dioxide, sulphured, sultana, sun dried tomato,
      tomate seco, tomates deshidratados, trail mix with apricots, uva pasa, vinagre, vinagreta balsamica,
      zumo de limon concentrado, zumo de uva`,
    free: `
      (apple cider/cider/rice/malt/coconut) vinegar, vinagre de (manzana/arroz/sidra/coco/alcohol/malta/cana),
      vinagre de manzana`,
  },
  alcohol: {
    has: `
      ^cocktail, ^coctel, ^cubatas, ^margarita, ^margaritas, absenta, absinthe, absolut, aguardiente,
      aguas locas, akvavit, alcoholic beverage, alcoholic drink, alcopop, algarrobina, anana fizz,
      anis del mono, anisado, aquavit, arak, armagnac, babycham, bacanora, bacardi, baijiu, ballantines,
      barcelo con cola, bebida alcoholica, bebida con alcohol, becherovka, beefeater, bombay sapphire,
      boones farm, borgona, bottomless brunch, bourbon, brandy, brugal, buckfast, bulmers, buzzballz, cachaca,
      cafe con piquete, caipirina, caipirinha, caipiroska, calichal, calvados, campari, canazo, canelazo,
      canned cocktail, cantarito, captain morgan, carajillo, charanda, charro negro, chartreuse,
      chicha de jora, chicha de manzana, chilcano, chirrinchi, chivas, chupito, clara de limon, cognac,
      cointreau, conac, conag, cosmopolitan, cuarenta y tres, cuba libre, cubalibre, cubata, curacao, cynar,
      daiquiri, dark and stormy, destornillador, don julio, dr lemon, drambuie, everclear, fernandito, fernet,
      fireball, flambe, flambeado, frozen margarita, g and t, gancia, gimlet, gin, ginebra, gintonic,
      grand marnier, grappa, grey goose, grog, guaro, guisqui, hard kombucha, hard lemonade, hard seltzer,
      hard tea, havana club, hendricks, hesperidina, hierbas ibicencas, high noon, hot toddy,
      hurricane cocktail, irish car bomb, jack and coke, jack daniels, jager, jagerbomb, jagermeister,
      jameson, jell o shot, jello shot, jim beam, johnnie walker, jose cuervo, jote, jungle juice, kahlua,
      kirsch, kopparberg, lambrini, larios, lemoncello, limoncello, liqueur, long island, mad dog, makgeolli,
      malibu, manhattan cocktail, maracuya sour, marianito, metaxa, mezcal, mikes hard, mint julep, mirin,
      mistral ice, mojito, mon cheri, moonshine, moscow mule, navegado, negroni, new age,
      old fashioned cocktail, old mout, orujo, ouzo, pacharan, palinka, paloma cocktail, pasion sour, pastis,
      patron silver, patxaran, perla negra, pernod, pimm s, pimms, pina colada, pint of, pisco, piscola,
      planters punch, ponche a la romana, ponche caballero, ponche con piquete,
      ponche de (frutas con ron/ron/granada/crema), puerto de indias, pulque, raicilla, raki, rakija,
      ramazzotti, ratafia, refajo, ron, roncola, rum, sake, sambuca, schnapps, scotch, screwdriver cocktail,
      seagrams, seven and seven, sex on the beach, shochu, sidecar cocktail, singapore sling, slivovitz,
      smirnoff, snakebite, soju, sotol, sour de maracuya, southern comfort, strega, strongbow, tanqueray,
      tepache, tequila, thatchers, tia maria, tom collins, triple sec, truly seltzer, twisted tea, txikito,
      umeshu, una clara, vampiro cocktail, vodka, vozka, whiscola, whiskey, whisky, white claw, white lady,
      wkd, zombie cocktail, zurito`,
    free: `
      (ginger/root/butter/birch) beer, (wine/cider/sherry/champagne/white wine/red wine/apple cider/
      malt) vinegar, cerveza (0 0/0/cero), cerveza sin, cider vinegar, cocktail (sausage/sausages/onion/
      onions/stick/sticks/tomato/tomatoes/sauce), cocktail de (gambas/frutas/frutos secos/camarones),
      coctel de (gamba/gambas/camaron/camarones/fruta/frutas/mariscos/langostino/langostinos/frutos secos/
      pulpo), ginger ale, jerez de la frontera, levadura de cerveza, margarita flor, margarita pizza,
      pint of milk, vinagre de (vino/sidra/cava/champan/jerez/alcohol/vino blanco/vino tinto), wine gum`,
  },
  pregnancy: {
    has: `
      5 hour energy, ajenjo, alcoholic, alcoholica, alcoholico, alfalfa, anchoas en vinagre, anguila ahumada,
      bean sprout, bebida energetica, biltong, blue steak, bresaola, brotes crudos,
      brotes de (soja/alfalfa/rabano), carne a la inglesa, carne apache, carne cruda, carne tartara,
      carne termino rojo, carpaccio, cecina, chorizo curado, chorizo iberico, crudites de marisco,
      crudos chilenos, embutido crudo, embutido curado, energy drink, energy shot, filet americain,
      filete a la inglesa, foie, fuagra, germinados, haggis, higado, huevo a 65, huevo a baja temperatura,
      huevo a la copa, huevo de codorniz crudo, huevo mollet, huevo tibio, infusion de (ruda/poleo/salvia),
      jamon de bellota, jamon iberico, jamon serrano, kibe crudo, kombucha, larb crudo, leche cruda, liver,
      lomo embuchado, lomo iberico, marinado en crudo, medium rare, mett, mi cuit, micuit, monster energy,
      morteruelo, mousse de pato, no pasteurizada, no pasteurizado, over easy, palo cortado, pennyroyal,
      pink burger, poco cocida, poco cocido, poco hecha, poco hecho, poleo, pre workout, preentreno,
      punto ingles, quibbe crudo, quibe crudo, rare beef, rare burger, rare roast beef, rare steak, raw (egg/
      eggs/oyster/oysters/clams/dough/beef/salmon/tuna/sprouts/milk/cheese/shellfish/seafood), raw beef,
      raw meat, red bull, ruda, runny yolk, salame crudo, semicocido, semicruda, semicrudo, sepia cruda,
      sidra casera, sin pasteurizar, smoked eel, soy sprouts, steak rare, suero crudo, sunny side up, tartar,
      tartare, te de (ruda/poleo/salvia), termino medio, ternera cruda, undercooked, unpasteurised,
      unpasteurized, vuelta y vuelta, yema liquida, yukhoe, yukke`,
    free: `
      (avocado/tomato/beetroot/vegetable) (tartar/tartare), (beetroot/beet/courgette/zucchini/pineapple/
      mushroom/vegetable/tomato/watermelon) carpaccio, (cooked/canned/vegetable/cucumber/avocado) sushi,
      (germinado/brotes) de soja en conserva, (hongo/seta/hongos/setas) (ostra/de ostra),
      (oyster/king oyster) mushroom, (tartar/tartare) de (aguacate/tomate/remolacha/verduras/mango/sandia/
      palta/frutas), (tartar/tartare) sauce, carpaccio de (pina/remolacha/calabacin/champinon/champinones/
      tomate/naranja/verduras/betabel/setas/sandia/frutas/palmito/pepino/manzana), cream of tartar,
      emperador galletas, galletas emperador, liver detox, maki de (pepino/aguacate/verduras), oyster cracker,
      oyster sauce, salami cocido, salsa de (ostra/ostras/ostion), sushi vegetariano, vegetable maki`,
  },
};

/** A word in capitals stands for any of these: "leche de PLANTA". */
export const GROUPS: Record<string, string> = {
  /** What milk, yoghurt and butter are made of where they aren't dairy. */
  PLANTA: `
    almendra, almond, alpiste, anacardo, arroz, arveja, avellana, avena, cacahuate, cacahuete, caju, canamo, cashew, castana, chufa,
    coco, coconut, flax, girasol, guisante, hazelnut, hemp, lino, macadamia, mani, maranon, nuez, oat, pea, peanut, pistachio,
    pistacho, quinoa, quinua, rice, sesame, sesamo, ajonjoli, soja, soy, soya, sunflower, tigernut, walnut, barista`,
  /** What flour and noodles are made of where they have no gluten. */
  GRANO: `
    alforfon, algarroba, almendra, almond, amaranto, amaranth, arroz, arveja, avellana, banana, batata, buckwheat, camote,
    cassava, castana, chestnut, chia, chickpea, coco, coconut, corn, garbanzo, gram, guisante, konjac, lenteja, lentil, linaza, lino, flaxseed,
    maiz, mandioca, mijo, millet, papa, patata, pea, platano, plantain, potato, quinoa, quinua, rice, sarraceno, soja, soy, soya, sorghum, sorgo, tapioca,
    teff, yuca, choclo, elote`,
  /** What hams and sausages are made of where they aren't pork. */
  CARNE: `
    atun, avestruz, beef, borrego, bovino, buey, buffalo, cabrito, calamar, camaron, chivo, ciervo, conejo, cordero, duck, fish, gamba, lamb, pato,
    pavo, pescado, pollo, res, salmon, seitan, soja, soy, soya, ternera, tofu, turkey, vaca, vacuno, veal, venado, venison, potro, caballo, verduras, queso, setas, berenjena, zanahoria, tempeh`,
};

/** Words that take something from the food beside them: "chorizo vegano" has no pork, shampoo with oats no gluten. */
export const BESIDE: readonly (readonly [from: readonly Content[], words: string])[] = [
  [
    ['milk', 'eggs', 'fish', 'shellfish', 'pork', 'pregnancy'],
    `
      vegan, vegano, vegana, plant based, plantbased, 100 vegetal, meat free, meatfree`,
  ],
  [
    ['pork', 'fish', 'shellfish'],
    `
      vegetarian, vegetariano, vegetariana, veggie, meatless, sin carne`,
  ],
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
      sin alcohol, 0 0, 0 alcohol, cero alcohol, alcohol free, non alcoholic, no alcohol, virgin, mocktail,
      desalcoholizado, desalcoholizada, dealcoholised, dealcoholized, zero alcohol`,
  ],
  [
    ['lactose'],
    `
      deslactosado, deslactosada, delactosed, delactosado, delactosada`,
  ],
  [
    ['gluten'],
    `
      apto para celiacos, celiac friendly, coeliac friendly`,
  ],
  [
    CONTENTS,
    `
      pasta de dientes, toothpaste, dentifrico, enjuague bucal, mouthwash, champu, shampoo, acondicionador,
      conditioner, gel de ducha, gel de bano, shower gel, body wash, jabon, soap, detergente, detergent,
      suavizante, lavavajillas, dishwasher, limpiador, cleaner, hidratante, moisturiser, moisturizer,
      corporal, body lotion, body milk, body butter, body cream, locion, lotion, crema de manos, crema facial,
      crema de dia, crema de noche, hand cream, face cream, protector solar, crema solar, sunscreen,
      sun cream, exfoliante, mascarilla, face mask, hair mask, labial, lip balm, esmalte, nail polish,
      desodorante, deodorant, perfume, colonia, vela, candle, ambientador, air freshener, para perros,
      para gatos, para perro, para gato, comida de perro, comida de gato, dog food, cat food, for dogs,
      for cats, dog treats, cat treats, pienso, comida para peces, fish food, alimento para peces,
      arena para gatos, tinte, hair dye, panales, nappies, diapers, funda, cubiertos, vajilla, molde para,
      cake tin, bread bin, panera, pan scrubber, tostador, tostadora, toaster, sandwichera, bread knife,
      cuchillo de pan, butter dish, mantequillera, egg timer, egg cup, huevera, wine glass, wine glasses,
      copas de vino, sacacorchos, corkscrew, abrebotellas, beer glass, nutcracker, cascanueces, pizza cutter,
      cortador de pizza, milk frother, espumador de leche, fishing, cana de pescar, gel hidroalcoholico,
      hand sanitiser, hand sanitizer, gel con alcohol, alcohol en gel, plastilina`,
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
