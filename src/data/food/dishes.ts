import type { Content } from './foods';

/**
 * Dishes, drinks and products that have several things of which the app warns, each once with all of them, so that none
 * is known for one restriction and forgotten for the next. A new one goes into the row with what it has, or into a row
 * of its own; how names are written stands in `foods.ts`.
 */
export const DISHES: readonly (readonly [has: readonly Content[], names: string])[] = [
  [
    ['gluten', 'milk'],
    `
      apple pie, baleada, basbousa, bechamel, bechamela, besamel, borek, bourbon biscuit, bourekas,
      bread sauce, burek, buttered toast, cacio e pepe, calzone, canelon, cannelloni, cauliflower cheese,
      cerelac, cheese ball, cheese sauce, cheese straw, cheese twist, cheeseburger, cheesesteak, cheez it,
      chowder, cobertura de galleta, coca de recapte, cream of mushroom soup, cream soup,
      crema de champinones campbell, crumble, crumpet, dedito de queso, digestive, faina con muzzarella,
      farl, fingers de queso, flapjack, focaccia di recco, french onion soup, fugazza, fugazzeta, gansito,
      garlic bread, gnocchi alla sorrentina, goldfish cracker, grilled cheese, gulab jamun, hobnob,
      horlicks, jalapeno popper, jammie dodger, khachapuri, kit kat, kitkat, kraft dinner, kulcha, lasagna,
      lasagne, lasana, lasanha, lion bar, mac and cheese, mac cheese, mac n cheese, malteada, malteser,
      manti, margherita, masa brisa, masa quebrada, milo, molletes, mornay, mozzarella en carroza,
      mozzarella stick, naan, nan, nestum, ovomaltina, palito de queso, pan de ajo, papilla 8 cereales,
      papilla de cereales, pate brisee, patty melt, penguin, pie crust, pinsa, piza, pizza, pizzeta,
      pizzetta, pot pie, puff pastry, rarebit, roux, salsa blanca, sfincione, shortbread, shortcake,
      shortcrust, soda bread, sopa de cebolla, sopa de queso, spaghetti al burro, spanakopita, stromboli,
      stroopwafel, strudel, tarte flambee, tequeno, texas toast, tiropita, toastie, tuna noodle casserole,
      twix, white sauce, ziti`,
  ],
  [
    ['gluten', 'milk', 'eggs'],
    `
      ^chilindrina, ^donas, ^facturas, ^garabato, ^napolitana, ^sacramento, ^vigilante, agnolotti, alfajor,
      arrollado de dulce de leche, babka, baked alaska,
      banana bread, banoffee, bartolillo, bear claw, beignet, berlin, berlina, beso de (novia/coco),
      bien me sabe venezolano, biscocho, bitterballen, bizcocho, bizcochuelo, black forest, blini, blintz,
      blondie, bola de fraile, bolleria, bollo de leche, bollycao, bomba de chocolate, bomba de crema, bony,
      boston cream pie, brazo de gitano, brazo de reina, brioche, brookie, brownie, budin ingles, bunuelo,
      cachito, cake, canele, cannoli, capeletti, cappelletti, caracola, carlota, carlotta, casadielle,
      chaja, charlotte, cheesecake, chelsea bun, cherry pie, chicken kiev, choco flan, chocoflan,
      chocotorta, choux, cinnamon bun, cinnamon roll, clafoutis, concha dulce, conchas de chocolate, cookie,
      corn bread, cornbread, cornetto, coulant, cream puff, crema pastelera, creme patissiere, crepa, crepe,
      croisant, croissant, cronut, croqueta, croquette, cruasan, cuernito, cupcake, custard cream,
      custard slice, danish, digestive chocolate, dona (glaseada/rellena/de chocolate/de azucar), donettes,
      donut, doughnut, dunkin, dutch baby, eclair, eggy bread, far breton, filloa, french toast, frisuelo,
      frixuelo, fruitcake, galleta con chispas, galleta de chocolate, galleta de mantequilla,
      galleta rellena, garibaldi, gateau, ginger biscuit, gofre, golfeado, gougere, gratin de pasta,
      guagua de pan, hot cross bun, hotcake, ice cream cone, iced bun, jam roly poly, jam sponge, kanafeh,
      keke, key lime pie, kifli, kish, knafeh, knickerbocker glory, kouign amann, krispy kreme, kroket,
      kuchen, kugelhopf, lamington, lazo salado, leche frita, lemon drizzle, lionesa, little debbie,
      madalena, madeleine, magdalena, malasada, malfatti, mantecada, marquesa de chocolate, mcflurry,
      medialuna, milhoja, mille feuille, millefeuille, mofin, mona de pascua, monkey bread, morning bun,
      moussaka, muffin, musaka, nino envuelto, oblea con arequipe, ojo de buey, oreo, ovaltine,
      pain au chocolat, pain perdu, palmera de chocolate, palmier, pan de elote, pan de leche, pan de maiz,
      pan de muerto, pan de pascua, pan dulce, pancake, pandoro, panetela, paneton, panetone, panettone,
      panque, panqueca, panqueque, pantera rosa, panzotti, parkin, pascualina, pasta flora, pasta frola,
      pastafrola,
      pastel de belem, pastel de chocolate, pastel de cumpleanos, pastel de nata, pastel de zanahoria,
      pastel imposible, pastitsio, pastry cream, pay, penguin bar, pepita de membrillo, perrunilla, pestino,
      petisu, phoskitos,
      pie de limon, pie de queso, pierogi, pionono, ponque, popover, postre de galletas, postre de natas,
      pretzel, profiterol, profiterole, pudin diplomatico, pumpkin pie, queque, quesada, quiche, raviol,
      ravioli, red velvet, rogel, rol de canela, roles de canela, rollo de canela, rosca de reyes, roscon,
      sacher, sachertorte,
      saint honore, scone, selva negra, sfogliatella, snickerdoodle, sobao, soletilla, sorrentino, souffle,
      soufle, spaetzle, spatzle, sponge pudding, spotted dick, sticky bun, sticky toffee pudding,
      sufganiyah, sufle, supremas maryland, swirl, swiss roll, tart, tarta, tarta helada, tartaleta,
      tartlet, teacake, tigreton, tim tam, timbal de pasta, torreja, torrija, torta burrera,
      torta de cumpleanos, torta de mil hojas, torta mil hojas, torta negra, tortelini, tortellini,
      tortita americana, tortitas con sirope, tostada francesa, treacle sponge, tres leches, trifle,
      tronco de navidad, turron de dona pepa, twinkie, vanilla slice, vareniki, victoria sponge,
      viennoiserie, vol au vent, volcan de chocolate, volovan, waffel, waffle, wafle, whoopie pie,
      yorkshire pudding, yule log, zucchini bread, zuppa inglesa`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'nuts'],
    `
      aji de gallina, amaretti, amaretto biscuit, bakewell, battenberg, bocadillo de nocilla, cantucci,
      cantuccini, carquinol, carquinyol, carquinyoli, carrot cake, dacquoise, dundee cake, esterhazy,
      financier, florentine, garash,
      hummingbird cake, kinder delice, kransekage, linzer, mooncake, ocopa, pan con nocilla, paris brest,
      pastel de nuez, pecan pie, sandwich de nutella, simnel cake, stollen, tarta de almendra,
      tarta de zanahoria, torta de nuez`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'nuts', 'fish'],
    `
      bienmesabe`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'pork'],
    `
      breakfast burrito con tocino, cachopo, carbonada italiana, carbonara, cordon bleu,
      croqueta del puchero, eggs benedict, flamenquin, huevos benedict, librito de lomo, lomito completo,
      milanesa a la napolitana, milanesa napolitana, monte cristo, pan de jamon, quiche lorena,
      quiche lorraine, san jacobo, sanjacobo, suprema a la napolitana, toad in the hole`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'pork', 'pregnancy'],
    `
      huevos benedictinos`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'sesame'],
    `
      big mac, whopper`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'alcohol'],
    `
      christmas pudding, tiramisu`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'pregnancy'],
    `
      cookie dough`,
  ],
  [
    ['gluten', 'milk', 'nuts', 'soy'],
    `
      ferrero rocher, kinder bueno`,
  ],
  [
    ['gluten', 'milk', 'shellfish'],
    `
      crab rangoon`,
  ],
  [
    ['gluten', 'milk', 'shellfish', 'fish'],
    `
      fish pie`,
  ],
  [
    ['gluten', 'milk', 'fish'],
    `
      bagel with lox, cullen skink, pizza napoli, pizza napolitana, tuna melt, tuna pasta bake`,
  ],
  [
    ['gluten', 'milk', 'fish', 'mustard'],
    `
      welsh rarebit`,
  ],
  [
    ['gluten', 'milk', 'pork'],
    `
      ^pancho, ^panchos, baconator, barros jarpa, barros luco con jamon, bikini de (jamon/jamon y queso),
      bikini trufado, biscuits and gravy, carlitos, croissant mixto, croque, cuban sandwich, cubano sandwich,
      flammkuchen,
      flauta de jamon, gringa, ham and cheese, hawaiian pizza, mcmuffin, meat feast pizza, media noche,
      medianoche, pambazo, pepito con queso, perro caliente, piadina de jamon, pizza barbacoa,
      pizza capricciosa, pizza cuatro estaciones, pizza diavola, pizza hawaiana, saladito de jamon y queso,
      sandwich cubano, sandwich de miga, sandwich mixto, sincronizada, super pancho, tacos gringos,
      torta cubana, torta de jamon`,
  ],
  [
    ['gluten', 'milk', 'mustard'],
    `
      reuben`,
  ],
  [
    ['gluten', 'milk', 'celery'],
    `
      cottage pie, shepherd s pie, shepherds pie`,
  ],
  [
    ['gluten', 'eggs'],
    `
      a la romana, albondiga, apanada, apanado, aro de cebolla, batter, battered, biscotti, breaded, brik,
      buenuelo, capeada, capeado, challah, chicken goujon, chicken parmesan, chicken parmigiana,
      chicken tenders, concha, egg drop soup, egg foo young, empanada (de pollo/de ternera/criolla),
      empanado, empanizada, empanizado, escalope, escalopin, fresh pasta, fried chicken, frikadeller,
      frito mixto, fritter, fritura, galleta champana, galleta de la fortuna, gnocchi, kaiserschmarrn,
      karaage, katsu, kfc, kofta de res, kugel, ladyfinger, latke, marquesote, matzah ball, matzo ball soup,
      meatball, meatloaf, melindro, milanesa, noqui, onion ring, pan de carne, pappardelle, pasta fresca,
      pastel de carne, pollo a la kiev, polpette, popeyes, rebozada, rebozado, rosco de vino, rosquete,
      rosquilla, rosquita, salmorejo, savoiardi, schnitzel, soleta, sopa castellana, sopa de ajo,
      sponge finger, tagliatelle, tempura, tenpura, tortita, vainillas`,
  ],
  [
    ['gluten', 'eggs', 'shellfish'],
    `
      crab cake`,
  ],
  [
    ['gluten', 'eggs', 'shellfish', 'fish'],
    `
      crab stick, imitation crab, kanikama, surimi, takoyaki`,
  ],
  [
    ['gluten', 'eggs', 'fish'],
    `
      empanada de atun, empanadilla de atun, filet o fish, macarrones con atun, okonomiyaki, pan bagnat,
      sandwich vegetal, tuna sandwich, vegetal con atun`,
  ],
  [
    ['gluten', 'eggs', 'fish', 'pork', 'soy'],
    `
      katsudon, ramen`,
  ],
  [
    ['gluten', 'eggs', 'fish', 'soy'],
    `
      oyakodon`,
  ],
  [
    ['gluten', 'eggs', 'pork'],
    `
      all day breakfast sandwich, blt, chivito, club sandwich, completo italiano, english breakfast,
      francesinha, fry up, full breakfast, full english, full scottish, gala pie, jucy lucy,
      lomito arabe completo,
      sandwich club, sandwich de tres pisos, scotch egg, tonkatsu, ulster fry, wonton soup`,
  ],
  [
    ['gluten', 'eggs', 'soy'],
    `
      arroz chino, arroz frito, chaufa, chow mein, sukiyaki, yaki soba, yakisoba`,
  ],
  [
    ['gluten', 'eggs', 'soy', 'sesame'],
    `
      bibimbap`,
  ],
  [
    ['gluten', 'eggs', 'mustard'],
    `
      corn dog`,
  ],
  [
    ['gluten', 'eggs', 'alcohol'],
    `
      baba al ron, borracho, rum baba, savarin, tarta borracha, torta borracha`,
  ],
  [
    ['gluten', 'nuts'],
    `
      ajo blanco, ajoblanco, baclava, baklava, baklawa, barra de cereal, barra de proteina,
      barrita energetica, bastela, bombay mix, cereal bar, clif bar, energy bar, florentina, granola, kadaif,
      kataifi, maamoul, mamul, muesli, muhammara, musli, nature valley, nut cutlet, nut roast, pastela,
      picada catalana, protein bar, romesco, trail mix bar, xato`,
  ],
  [
    ['gluten', 'nuts', 'pork'],
    `
      mantecado, polvoron`,
  ],
  [
    ['gluten', 'nuts', 'soy'],
    `
      gong bao, kung pao`,
  ],
  [
    ['gluten', 'nuts', 'soy', 'sesame'],
    `
      dan dan noodles`,
  ],
  [
    ['gluten', 'shellfish'],
    `
      har gow, jjamppong, po boy, rabas`,
  ],
  [
    ['gluten', 'shellfish', 'fish'],
    `
      fideua`,
  ],
  [
    ['gluten', 'shellfish', 'fish', 'soy', 'sesame', 'pregnancy'],
    `
      california roll, dragon roll, sushi`,
  ],
  [
    ['gluten', 'shellfish', 'pork'],
    `
      siu mai`,
  ],
  [
    ['gluten', 'shellfish', 'soy'],
    `
      hokkien mee, oyster sauce, singapore noodles`,
  ],
  [
    ['gluten', 'shellfish', 'sesame'],
    `
      prawn toast`,
  ],
  [
    ['gluten', 'fish'],
    `
      adobo gaditano, boquerones fritos, cazon en adobo, chicharron de pescado, empanada de vigilia,
      empanada gallega, fish and chips, fish cake, fish finger, fish n chips, fish stick, fish taco,
      fishcake, fried fish, fritura malaguena, lea and perrins, palito de pescado, palitos de merluza,
      pavia de bacalao, pescado frito, pescaito frito, puttanesca, scampi and chips, soldadito de pavia,
      taco de pescado, tarama, taramasalata, varitas de merluza, worcester sauce, worcestershire`,
  ],
  [
    ['gluten', 'fish', 'pork'],
    `
      banh mi`,
  ],
  [
    ['gluten', 'fish', 'soy'],
    `
      agedashi tofu, donburi, gyudon`,
  ],
  [
    ['gluten', 'fish', 'soy', 'sesame', 'pregnancy'],
    `
      uramaki`,
  ],
  [
    ['gluten', 'fish', 'soy', 'pregnancy'],
    `
      maki, nigiri, spicy tuna roll`,
  ],
  [
    ['gluten', 'fish', 'pregnancy'],
    `
      bagel de salmon`,
  ],
  [
    ['gluten', 'pork'],
    `
      ^completo, ^pan con lomo, amatriciana, bacon butty, bifana, black pudding,
      bocadillo de lomo, bollu prenau, butifarra peruana, choripan, clonakilty, coca de sobrasada,
      cumberland sausage, dim sum, empanada de lomo, ensaimada, farinato, frosted mini wheats, gachamiga,
      gachas manchegas, gua bao, guacamaya, gyoza, hornazo, hotdog, italian bmt, italian sandwich,
      italian sub, jiaozi, kolache, leberkassemmel, lincolnshire sausage, lucky charms, lumpia,
      manteca colora, melton mowbray, migas extremenas, migas manchegas, muffaletta, muffuletta,
      olive ascolane, pan minero, pepito de lomo, pig in blanket, pigs in a blanket, pot sticker,
      potsticker, prenado, preparado de chorizo, saltimbocca, sausage and mash, sausage butty,
      sausage casserole, saveloy, serranito, shumai, siomai, stornoway, torta ahogada, torta de pierna,
      wantan, white pudding, won ton, wonton, xiao long bao, xiaolongbao`,
  ],
  [
    ['gluten', 'pork', 'soy'],
    `
      char siu`,
  ],
  [
    ['gluten', 'pork', 'mustard'],
    `
      hot dog, perrito caliente`,
  ],
  [
    ['gluten', 'pork', 'celery'],
    `
      stuffing`,
  ],
  [
    ['gluten', 'pork', 'sulphites'],
    `
      banger`,
  ],
  [
    ['gluten', 'pork', 'pregnancy'],
    `
      faggots`,
  ],
  [
    ['gluten', 'soy'],
    `
      adobo filipino, beef and broccoli, black bean sauce, chinese takeaway, crispy duck pancakes,
      cup noodle, doenjang, fideos instantaneos, filipino adobo, general tso, gochujang, hakka noodles,
      hoisin, instant noodle, jajangmyeon, jjajangmyeon, katsu curry, kecap manis, ketjap manis, kikkoman,
      lo mein, lomo saltado, manchurian, maruchan, mie goreng, mongolian beef, nissin, orange chicken,
      pad see ew, pancit, pato laqueado, pato pekin, peking duck, pollo agridulce, pollo saltado, ponzu,
      pot noodle, ramyeon, ramyun, salsa china, salsa de (soja/soya), salsa de ostra, salsa soja,
      salsa soya, saltado de pollo, shoyu, sillao, siyau, soy sauce, soya sauce, ssamjang, stir fry sauce,
      sukyaki, sweet and sour chicken, tallarin chino, tallarin saltado, teriyaki, tteokbokki,
      veggie burger, yakitori`,
  ],
  [
    ['gluten', 'soy', 'sesame'],
    `
      bulgogi, chicken teriyaki`,
  ],
  [
    ['gluten', 'sesame'],
    `
      burger bun, everything bagel, hamburger bun, ines rosales, lahmacun, manakish, pan de hamburguesa,
      pan para hamburguesa, shawarma, simit, torta de aceite`,
  ],
  [
    ['gluten', 'celery'],
    `
      bisto, chicken noodle soup, gravy granules, ribollita`,
  ],
  [
    ['gluten', 'alcohol'],
    `
      ^corona, ale, alhambra reserva, andes origen, beer, birra, bock, brahma, bud light, budweiser,
      carling, cerveza, chela, chelada, clara con casera, clara con limon, club colombia, coors, cruzcampo,
      cusquena, doble malta, doppelbock, dos equis, estrella damm, estrella galicia, fosters, guinness,
      hefeweizen, heineken, ipa, kunstmann, kvass, lager, lambic, london pride, mahou, michelada,
      miller lite, modelo especial, newcastle brown, pilsen, pilsner, quilmes, radler, shandy,
      stella artois, stout, tecate, tennents, weissbier, witbier`,
  ],
  [
    ['gluten', 'pregnancy'],
    `
      crudo aleman, kibbe crudo, kibbe nayeh, kibbeh nayyeh`,
  ],
  [
    ['milk', 'eggs'],
    `
      almojabana, bearnaise, bearnesa, ben and jerry s, ben and jerrys, budin, buttercream, changua,
      chile relleno, chipa, crema catalana, crema de mantequilla, crema inglesa, crema quemada,
      crema volteada, creme anglaise, creme brulee, cunape, custard, dulce de huevo, egg bake, egg bite,
      eton mess, flan, floating island, fritata, frittata, gelato, haagen dazs, helado, holandesa,
      hollandaise, ice cream, icecream, ile flottante, isla flotante, leche asada, leche nevada, lemon curd,
      lemon meringue, magnum, mousse, mus de chocolate, natillas, nieve de vainilla, omelet, omelete,
      omelette, papa a la huancaina, parfait, pastel de choclo, pavlova, pudding, pudin, quesillo, ranch,
      scrambled egg, semifreddo, sopa paraguaya, sundae, suspiro a la limena, suspiro limeno`,
  ],
  [
    ['milk', 'eggs', 'nuts'],
    `
      almendrado, macaron, turron de yema`,
  ],
  [
    ['milk', 'eggs', 'fish'],
    `
      caesar, cesar, kedgeree`,
  ],
  [
    ['milk', 'eggs', 'pork'],
    `
      cobb`,
  ],
  [
    ['milk', 'eggs', 'alcohol'],
    `
      eggnog, ponche crema, ponche de huevo, rompope, sabajon, sambayon`,
  ],
  [
    ['milk', 'eggs', 'alcohol', 'pregnancy'],
    `
      egg nog`,
  ],
  [
    ['milk', 'nuts'],
    `
      baby ruth, bacio perugina, banana split, bocadito holanda, bon o bon, butterfinger,
      chocolate con almendras, chocolate con avellanas, chunky monkey, enmolada, ferrero, fruit and nut,
      gajar halwa, galak con avellanas, gianduia, gianduja, hazelnut spread, kheer, kinder happy hippo,
      korma, kulfi, m and m, m and ms peanut, mont blanc, nogada, nucita, pasanda, peanut m and ms, pesto,
      picnic bar, praline, raffaello, reese s, reeses, rocky road, snickers, turron de chocolate, whole nut`,
  ],
  [
    ['milk', 'nuts', 'soy'],
    `
      marroc, nocilla, nutella, toblerone`,
  ],
  [
    ['milk', 'nuts', 'alcohol'],
    `
      torito de cacahuate, torito veracruzano`,
  ],
  [
    ['milk', 'shellfish'],
    `
      bisque, chupe de camarones, lobster thermidor, pastel de jaiba`,
  ],
  [
    ['milk', 'shellfish', 'fish'],
    `
      fisherman s pie, fishermans pie, seafood chowder`,
  ],
  [
    ['milk', 'fish'],
    `
      brandada, brandade, lenguado meuniere, sole meuniere`,
  ],
  [
    ['milk', 'fish', 'soy', 'pregnancy'],
    `
      philadelphia roll`,
  ],
  [
    ['milk', 'pork'],
    `
      alambre, choriqueso, loaded fries, manteca, panna cotta, papas locas, potato skins, tartiflette`,
  ],
  [
    ['milk', 'soy'],
    `
      chocolate blanco, chocolate con leche, dairy milk, milka`,
  ],
  [
    ['milk', 'alcohol'],
    `
      amarula, baileys, brandy alexander, cafe irlandes, cola de mono, crema irlandesa, irish coffee,
      irish cream, mudslide, sheridans, white russian`,
  ],
  [
    ['milk', 'pregnancy'],
    `
      bleu, blue cheese, cabrales, cambozola, danish blue, dolcelatte, gamonedo, gamoneu, gorgonzola,
      leche (cruda/sin pasteurizar/no pasteurizada/bronca/recien ordenada), queso (crudo/sin pasteurizar/
      no pasteurizado/artesano de leche cruda), queso azul, queso fresco artesanal, queso picon, raw cheese,
      raw cream, raw milk, roquefor, roquefort, saint agur, stilton, torta de la serena, torta del casar,
      valdeon`,
  ],
  [
    ['eggs', 'nuts'],
    `
      empinonado, garrapinada, hueso de santo, marquesa, marzipan, mazapan, nougat, panellet, peladilla,
      tarta de santiago, torrone, turron`,
  ],
  [
    ['eggs', 'nuts', 'shellfish', 'fish', 'soy'],
    `
      pad tai, pad thai`,
  ],
  [
    ['eggs', 'nuts', 'celery'],
    `
      waldorf`,
  ],
  [
    ['eggs', 'shellfish'],
    `
      ensalada de cangrejo, prawn cocktail`,
  ],
  [
    ['eggs', 'shellfish', 'fish'],
    `
      gulas, kamaboko, kani, narutomaki, palito de cangrejo`,
  ],
  [
    ['eggs', 'shellfish', 'pork'],
    `
      arroz tres delicias, special fried rice`,
  ],
  [
    ['eggs', 'shellfish', 'soy'],
    `
      nasi goreng`,
  ],
  [
    ['eggs', 'fish'],
    `
      ajoarriero, atascaburras, causa de atun, chawanmushi, egg royale, ensalada mixta, ensaladilla,
      huevos rellenos, huevos royale, nicoise, pan de atun, scotch woodcock, vitel tone, vitel tonne,
      vitello tonnato, vithel thone`,
  ],
  [
    ['eggs', 'pork'],
    `
      bandeja paisa, huevos rotos, los tres golpes, yangzhou fried rice`,
  ],
  [
    ['eggs', 'sesame'],
    `
      gimbap, kimbap`,
  ],
  [
    ['eggs', 'mustard'],
    `
      big mac sauce, burger sauce, coleslaw, deviled egg, devilled egg, dijonnaise, ensalada alemana,
      potato salad, remoulade, salad cream, salsa burger, thousand island`,
  ],
  [
    ['eggs', 'mustard', 'pregnancy'],
    `
      steak tartar`,
  ],
  [
    ['eggs', 'celery'],
    `
      chicken salad, tuna salad`,
  ],
  [
    ['eggs', 'alcohol'],
    `
      advocaat, advokat, pisco sour, sabayon, whisky sour, zabaglione, zabaione`,
  ],
  [
    ['eggs', 'pregnancy'],
    `
      alioli casero, homemade aioli, homemade ice cream, homemade mayo, homemade mayonnaise,
      homemade mousse, huevo (pochado/poche/escalfado), huevo crudo, huevo pasado por agua, masa cruda,
      mayonesa casera, merengue crudo, mousse casera, poached egg, raw batter, raw dough, raw egg, raw yolk,
      runny egg, soft boiled egg, tiramisu casero, yema cruda`,
  ],
  [
    ['nuts', 'shellfish'],
    `
      rojak`,
  ],
  [
    ['nuts', 'shellfish', 'fish'],
    `
      vatapa`,
  ],
  [
    ['nuts', 'sesame'],
    `
      bang bang chicken, dukkah, duqqa, mole, salsa macha`,
  ],
  [
    ['nuts', 'celery'],
    `
      ants on a log`,
  ],
  [
    ['nuts', 'alcohol'],
    `
      amaretto, disaronno, frangelico, mai tai, nocino`,
  ],
  [
    ['shellfish', 'fish'],
    `
      acaraje, arroz a banda, arroz del senyoret, arroz marinero, arroz negro, bobo de camarao,
      bouillabaisse, bullabesa, caldero murciano, caruru, cataplana, cioppino, fisherman soup, gula,
      jalea mixta, kimchee, kimchi, krab, leche de pantera, paella, paila marina, palito de mar, parihuela,
      seafood sticks, siete mares, sopa de pescado, sopa marinera, suquet, tom yam, tom yum, txaka, xo sauce,
      zarzuela`,
  ],
  [
    ['shellfish', 'fish', 'pork'],
    `
      paella mixta`,
  ],
  [
    ['shellfish', 'fish', 'soy', 'sesame', 'pregnancy'],
    `
      chirashi`,
  ],
  [
    ['shellfish', 'fish', 'pregnancy'],
    `
      aguachile, leche de tigre`,
  ],
  [
    ['shellfish', 'pork'],
    `
      curanto`,
  ],
  [
    ['shellfish', 'pork', 'celery'],
    `
      gumbo, jambalaya`,
  ],
  [
    ['shellfish', 'soy'],
    `
      char kway teow`,
  ],
  [
    ['shellfish', 'sesame'],
    `
      gunkan, poke mixto`,
  ],
  [
    ['shellfish', 'celery'],
    `
      clamato, etouffee`,
  ],
  [
    ['shellfish', 'sulphites'],
    `
      moules mariniere`,
  ],
  [
    ['shellfish', 'pregnancy'],
    `
      ^erizo, almeja cruda, almejas al natural, ceviche de (camaron/camarones/mariscos/conchas negras/
      conchas/pulpo), ceviche mixto, conchas negras, marisco crudo, ostion, ostra, oyster, piure, raw clam,
      raw seafood, raw shellfish, sea urchin, uni nigiri, vuelve a la vida`,
  ],
  [
    ['fish', 'pork'],
    `
      bun cha`,
  ],
  [
    ['fish', 'soy'],
    `
      miso soup, oden, sopa de miso`,
  ],
  [
    ['fish', 'soy', 'sesame', 'pregnancy'],
    `
      poke`,
  ],
  [
    ['fish', 'soy', 'pregnancy'],
    `
      futomaki, hand roll, hosomaki, omakase, sashimi, tataki, temaki, tiradito`,
  ],
  [
    ['fish', 'sesame'],
    `
      furikake`,
  ],
  [
    ['fish', 'mustard'],
    `
      rollmop`,
  ],
  [
    ['fish', 'mustard', 'pregnancy'],
    `
      gravlax`,
  ],
  [
    ['fish', 'celery', 'alcohol'],
    `
      bloody mary`,
  ],
  [
    ['fish', 'pregnancy'],
    `
      (tartar/tartare/tartara/tartaro) de (atun/salmon/lubina/pescado/dorada/corvina/trucha),
      ahumado de pescado, ahumados, albacora, arenque marinado, atun ahumado, atun crudo, atun patudo,
      atun rojo, bacalao ahumado, bigeye, blanquillo del norte, bluefin, boqueron (en vinagre/marinado),
      cailon, caviar, cazon, cebiche, ceviche, crudo de (pescado/atun/corvina), emperador, escualo,
      gravad lax, gravadlax, king mackerel, kinilaw, lomi lomi, lox, lucio, marlin, marrajo, matjes,
      matjesfilet, northern pike, orange roughy, pejegallo, pescado ahumado, pescado crudo,
      pescado marinado crudo, pez espada, quella, quelvacho, raw fish, raw salmon, raw tuna, salmon ahumado,
      salmon crudo, salmon curado, salmon marinado, sebiche, seviche, shark, smoked fish, smoked mackerel,
      smoked salmon, smoked trout, swordfish, tiburon, tilefish, tintorera, tollo, toyo, trucha ahumada`,
  ],
  [
    ['pork', 'soy'],
    `
      budae jjigae, ma po tofu, mapo tofu`,
  ],
  [
    ['pork', 'mustard'],
    `
      currywurst`,
  ],
  [
    ['pork', 'pregnancy'],
    `
      braunschweiger, fuet, jamon crudo, jamon curado, la piara, leberwurst, liverwurst, parma ham, pate,
      prosciutto, rillette, salami, salchichon, serrano ham, sobrasada, tabla de embutidos, tabla iberica,
      tapa negra, terrina, terrine`,
  ],
  [
    ['mustard', 'pregnancy'],
    `
      steak tartare`,
  ],
  [
    ['sulphites', 'alcohol'],
    `
      ^fino, ^rosado, ^rueda, albarino, amontillado, aperol, asti, barolo, beaujolais, bellini, bonarda,
      bordeaux, borgona chileno, buck s fizz, bucks fizz, burdeos, burgundy, byrrh, cabernet, calimocho,
      carmenere, cava, chablis, chacoli, champagne, champaign, champan, champana, chardonnay, chianti,
      chicha de uva, cider, cinzano, clerico, clericot,
      copa de (vino/cava/champan/tinto/blanco/jerez/rosado), crianza, dubonnet, espumante, espumoso, gamay,
      gewurztraminer, gluhwein, godello, gran reserva, hidromiel, jerez, kalimotxo, kir, lambrusco, lillet,
      malaga virgen, malbec, manzanilla de sanlucar, marsala, martini, mead, mencia, merlot, mimosa,
      mistela, monastrell, montepulciano, moscatel, nebbiolo, oloroso, oporto, pedro ximenez, perry,
      pinot grigio, pinot noir, pipeno, primitivo, priorat, prosecco, proseco, rebujito, ribeiro,
      ribera del duero, riesling, rioja, sancerre, sangiovese, sangria, sauvignon blanc, sherry, shiraz,
      sidra, spritz, spumante, syrah, tannat, tempranillo, terremoto, tinto con casera, tinto con limon,
      tinto de verano, tinto reserva, torrontes, txakoli, valpolicella, verdejo, vermouth, vermu, vermut,
      vino, wine, zinfandel, zurracapote`,
  ],
  [
    ['alcohol', 'pregnancy'],
    `
      licor`,
  ],
];
