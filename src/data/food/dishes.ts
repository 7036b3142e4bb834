import type { Content } from './foods';

/**
 * Dishes, drinks and products that have several things of which the app warns, each once with all of them, so that none
 * is known for one restriction and forgotten for the next. A new one goes into the row with what it has, or into a row
 * of its own; how names are written stands in `foods.ts`.
 */
export const DISHES: readonly (readonly [has: readonly Content[], names: string])[] = [
  [
    ['gluten', 'milk', 'eggs', 'sulphites', 'alcohol'],
    `
      christmas pudding`,
  ],
  [
    ['gluten', 'milk'],
    `
      (churro/churros/porras) con chocolate, (sausage/country/white/sawmill) gravy, ^pepitos, ^picaras,
      alla norma, apfelstrudel, apple cobbler, apple pie, bagel bites, baleada, balushahi, barros luco,
      basbousa, bechamel, bechamela, besamel, blue riband, boost bar, borek, bourbon biscuit, bourekas,
      bread sauce, burek, burrito supreme, buttered toast, cacio e pepe, calzone, campurrianas, canelon,
      cannelloni, canoncito, casino (de menta/menta/fresa/de fresa/chocolate/vainilla/coco/galletas),
      cauliflower cheese, cerelac, cheddar bay, cheese ball, cheese sauce, cheese straw, cheese twist,
      cheeseburger, cheesesteak, cheez it, cheez its, cheezits, chef boyardee, chicken a la king,
      chimichanga, chiquilin, chocosoda, chowder, cobertura de galleta, coca de recapte, cola cao, colacao,
      combos (pretzel/cheddar/pizza), continental breakfast, cornete, cream of mushroom soup, cream soup,
      creamed chipped beef, crema de champinones campbell, crumble, crumpet, crunchwrap, cua cua, cuchufli,
      dedito de queso, desayuno continental, digestive, digiorno, dinosaurus, enchirito,
      faina con muzzarella, farl, filipinos (negros/blancos/chocolate), fingers de queso, flapjack,
      focaccia di recco, french onion soup, fruit cobbler, fudge stripes, fugazza, fugazzeta, gardetto s,
      gardettos, garlic bread, glacitas, gnocchi alla sorrentina, goldfish
      (cheddar/pretzel/colors/parmesan/snack/snacks/baked), goldfish cracker, green bean casserole,
      grilled cheese, gulab jamun, gyro, hamburger helper, hobnob, horlicks, hot pocket, huesitos, iskender,
      jalapeno popper, jammie dodger, jungly, kesitas, king kong, kit kat, kitkat, kraft dinner, kranky,
      kuky, kulcha, lasagna, lasagne, lasana, lasanha, lion bar, mac and cheese, mac cheese, mac n cheese,
      malteada, malteser, mamut, manti, margherita, marie callender s, marie callenders, masa brisa,
      masa quebrada, menestron, milo, molletes, mornay, morochas, mozzarella en carroza, mozzarella stick,
      munchies, naan, nan, nestum, ovomaltina, palito de queso, pan de ajo, panzerotti, panzerotto,
      papilla 8 cereales, papilla de cereales, pate brisee, patty melt, peach cobbler, penguin, philly,
      pie crust, pinsa, piza, pizza, pizzeta, pizzetta, plativolos, pot pie, poutine, principe (doble
      choco/chocolate/de beukelaer/de chocolate/choco), puff pastry, quesarito, rarebit, red baron pizza,
      rhodesia, roux, saladix, salsa blanca, samoas, sfincione, shortbread, shortcake, shortcrust,
      soda bread, sonrisas galletitas, sopa de cebolla, sopa de queso, soupe a l oignon, spaghetti al burro,
      spaghettios, steak bake, stromboli, stroopwafel, strudel, suavicremas, tallarin verde, tarte flambee,
      tequeno, tetrazzini, texas toast, tita (de chocolate/bagley), titas, toastie, toffee crisp,
      tosta rica, totino s, totinos, trigotto, triki trakes, triton, tuna noodle casserole, tunnock s,
      tunnocks, turnover, twix, velveeta shells, viennese whirl, wafer nik, wagon wheel, white sauce, ziti`,
  ],
  [
    ['gluten', 'milk', 'eggs'],
    `
      (chicken/veal/eggplant/aubergine) parm, repapalo, (pastel/torta/queque/budin/bizcochuelo) (de/de tres/con) SABOR, ^chilindrina, ^dona pepa, ^donas,
      ^facturas, ^garabato, ^napolitana, ^sacramento, ^vigilante, aborrajado, agnolotti, alfajor, angel
      slices, arancini, arancino, arctic roll, arrollado de dulce de leche, aunt bessie s, aunt bessies,
      babka, baked alaska, bamba de (nata/crema/trufa), banana bread, banoffee, bartolillo, bastoncitos de
      muzzarella, bear claw, beignet, berlin, berlina, beso de (novia/coco), bien me sabe venezolano,
      biscocho, bisquet, bitterballen, bizcocho, bizcochuelo, black forest, blanquette, blini, blintz,
      blondie, bloomin onion, blooming onion, bola de fraile, bolleria, bollo de leche, bollycao, bomba de
      chocolate, bomba de crema, bony, borrachinos, boston cream pie, brazo de gitano, brazo de reina, brazo
      gitano, breakfast burrito, breakfast sandwich, breakfast taco, brioche, brookie, brownie, budin ingles,
      bunuelo, cake, calzon roto, canas rellenas, canele, cannoli, canutillos, capeleti, capeletti,
      cappelletti, caracola, carlota, carlotta, castagnole, chaja, charlotte, cheesecake, chelsea bun, cherry
      pie, chick fil a, chicken fried steak, chicken kiev, chickfila, chilenito, chocman, choco flan, choco
      roles, chocoflan, chocoramo, chocotorta, choux, cinnabon, cinnamon bun, cinnamon roll, clafoutis,
      concha dulce, conchas de chocolate, cookie, corn bread, cornbread, cornetto, coulant, country fried
      steak, cream puff, crema pastelera, creme patissiere, crepa, crepe, croisant, croissant, cronut,
      croqueta, croquette, cruasan, cuernito, cuerno, cupcake, custard cream, custard slice, dampfnudel,
      danish, desayuno completo, digestive chocolate, ding dongs, dona (glaseada/rellena/de chocolate/de
      azucar), donettes, donut, doughnut, dulces chilenos, dunkin, dutch baby, eclair, eggo, eggy bread,
      empolvado, ensaymada, entenmann s, entenmanns, far breton, filloa, flao, french fancies, french fancy,
      french toast, frisuelo, frittella, frixuelo, fruitcake, galleta con chispas, galleta de chocolate,
      galleta de mantequilla, galleta rellena, gansito, garibaldi, gateau, ginger biscuit, gofre, golfeado,
      gougere, goxua, gratin de pasta, greixonera, guagua de pan, ho hos, hojaldra, hostess cupcakes, hot
      cross bun, hotcake, hush puppy, hushpuppy, ice cream cone, iced bun, jam roly poly, jam sponge, keke,
      key lime pie, khachapuri, kifli, kish, knickerbocker glory, kouign amann, krispy kreme, kroket, kuchen,
      kugelhopf, la bella easo, lamington, lazo salado, leche frita, lemon drizzle, lionesa, little debbie,
      madalena, madeleine, magdalena, malasada, malfatti, mantecada, maranuelas, marinela, marquesa de
      chocolate, maxibon, mcflurry, medialuna, miguelitos, milano cookies, milhoja, mille feuille,
      millefeuille, miloja, mofin, mojicon, mona de pascua, monkey bread, morning bun, moussaka, mr kipling,
      muffin, musaka, negrito bimbo, nilla, nino envuelto, nito, oblea con arequipe, ojo de buey, oreo,
      ovaltine, pain au chocolat, pain perdu, palmera de chocolate, palmier, pan de elote, pan de leche, pan
      de maiz, pan de muerto, pan de pascua, pan dulce, pancake, pandoro, panetela, paneton, panetone,
      panettone, panque, panqueca, panqueque, pantera rosa, panzotti, parkin, parmo, pascualina, pasta flora,
      pasta frola, pastafrola, pasteis de (belem/nata), pastel de belem, pastel de nata, pastel imposible,
      pastel vasco, pasteleria, pastelillo, pastiera, pastitsio, pastry cream, pay, penguin bar, pepita de
      membrillo, perrunilla, pestino, petisu, phoskitos, pie de limon, pie de queso, pierogi, pikelet,
      pinguinito, pinguinos, pionono, pirozhki, plumcake, polpettone, polvito uruguayo, ponque, popover,
      postre de galletas, postre de natas, pretzel, profiterol, profiterole, pudin diplomatico, pumpkin pie,
      queque, quesada, quiche, raviol, ravioli, red velvet, rogel, rol de canela, roles de canela, rollo de
      canela, rosca de reyes, roscon, sacher, sachertorte, saint honore, scone, selva negra, sfogliatella,
      sfogliatelle, snickerdoodle, sobao, soletilla, sopa a la minuta, sopa criolla, sorrentino, souffle,
      soufle, spaetzle, spanakopita, spatzle, sponge pudding, spotted dick, sticky bun, sticky toffee
      pudding, submarinos marinela, sufganiyah, sufle, suppli, supremas maryland, swirl, swiss roll, syrniki,
      taiyaki, tart, tarta, tarta helada, tartaleta, tarteleta, tartlet, tastykake, teacake, tigreton, tim
      tam, timbal de pasta, tiropita, toaster strudel, torreja, torrija, torta burrera, torta de mil hojas,
      torta maria luisa, torta mil hojas, torta negra, torta pasqualina, tortelini, tortellini, tortita
      americana, tortitas con sirope, tostada francesa, treacle sponge, tres leches, trifle, tronco de
      navidad, turron de dona pepa, twinkie, vanilla slice, vareniki, vatrushka, victoria sandwich, victoria
      sponge, viennoiserie, vol au vent, volcan de chocolate, volovan, waffel, waffle, wafle, wellington,
      whoopie pie, xuixo, xuxo, yorkshire pud, yorkshire pudding, yorkshires, yule log, zeppole, zingers,
      zucchini bread, zuppa inglesa`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'nuts'],
    `
      aji de gallina, amaretti, amaretto biscuit, bakewell, battenberg, bocadillo de nocilla, bordaloue,
      cantucci, cantuccini, carbayon, carquinol, carquinyol, carquinyoli, carrot cake, casadielle, cassata,
      corbatas de unquera, costrada, dacquoise, dundee cake, esterhazy, famous amos, financier, florentine,
      galette de reyes, galette des rois, garash, gevulde speculaas, hummingbird cake, kanafeh,
      kinder delice, knafeh, kransekage, kringle, linzer, mazarin, mooncake, nussecke, nussecken,
      nusskuchen, nusstorte, ocopa, opera cake, pan con nocilla, panchineta, pantxineta, paris brest,
      pastel de nuez, pastel ruso, pecan pie, postre balcarce, princess cake, prinsesstarta,
      sandwich de nutella, sbrisolona, simnel cake, spekulaas relleno, stollen, tarta de almendra,
      tarta de mondonedo, tarta de zanahoria, tarta mondonedo, tejas y cigarrillos, torta de nuez,
      torta della nonna, torta di nocciole, toscakaka, vanillekipferl`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'nuts', 'fish'],
    `
      bienmesabe`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'fish'],
    `
      caesar, cesar, coulibiac, kulebiaka, stargazy pie`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'pork'],
    `
      ^campero, albondigas suecas, arrollado primavera, breakfast burrito con tocino, cachito, cachopo,
      canederli, carbonada italiana, carbonara, cordon bleu, croqueta del puchero, eggs benedict, ensaimada,
      flamenquin, huevos benedict, kottbullar, librito de lomo, lomito completo, milanesa a la napolitana,
      milanesa napolitana, monte cristo, pan de jamon, quiche lorena, quiche lorraine, san jacobo, sanjacobo,
      sno balls, suprema a la napolitana, suprema rellena, swedish meatballs, toad in the hole`,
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
      tiramisu`,
  ],
  [
    ['gluten', 'milk', 'eggs', 'pregnancy'],
    `
      cookie dough`,
  ],
  [
    ['gluten', 'milk', 'nuts'],
    `
      alpen, bionico, capirotada, chocolate dubai, dubai chocolate, fatta, fattah, fatteh, florentino,
      frio rico, kunafa, kunefe, peshwari naan, qatayef, ranfanote, rugelach, tagalongs, take 5 bar,
      tin larin, umm ali`,
  ],
  [
    ['gluten', 'milk', 'nuts', 'soy'],
    `
      bon o bon, bonobon, ferrero rocher, hanuta, kinder bueno, lindor`,
  ],
  [
    ['gluten', 'milk', 'shellfish'],
    `
      (lobster/crab/shrimp) mac, ^tigres, chupe de (centolla/ostiones/locos/jaibas), chupe de
      (jaiba/mariscos/loco), crab rangoon`,
  ],
  [
    ['gluten', 'milk', 'shellfish', 'fish'],
    `
      fish pie, scampi fries, seafood pie`,
  ],
  [
    ['gluten', 'milk', 'fish'],
    `
      bagel with lox, cullen skink, piquillos rellenos, pizza napoli, pizza napolitana, smorrebrod,
      tuna melt, tuna pasta bake`,
  ],
  [
    ['gluten', 'milk', 'fish', 'soy', 'sesame', 'pregnancy'],
    `
      philadelphia roll`,
  ],
  [
    ['gluten', 'milk', 'fish', 'mustard'],
    `
      welsh rarebit`,
  ],
  [
    ['gluten', 'milk', 'pork'],
    `
      ^bikini, ^capricciosa, ^diavola, ^pancho, ^panchos, ^quattro stagioni, baconator, barros jarpa, barros
      luco con jamon, bikini de (jamon/jamon y queso), bikini trufado, biscuits and gravy, carlitos,
      croissant mixto, croque, croziflette, cuban sandwich, cubano sandwich, flammkuchen, flauta de jamon,
      fosforitos, gricia, gringa, ham and cheese, hawaiian pizza, italian bmt, italian sandwich, italian sub,
      lunchables, mcmuffin, meat feast pizza, meat lovers, media noche, medianoche, muffaletta, muffuletta,
      pambazo, pepito con queso, perro caliente, piadina de jamon, pizza barbacoa, pizza capricciosa, pizza
      cuatro estaciones, pizza diavola, pizza hawaiana, rice krispie treat, rice krispies treats, s mores,
      saladito de jamon y queso, sandwich cubano, sandwich de miga, sandwich mixto, sincronizada, smores,
      sponch, super pancho, tacos gringos, tequeyoyo, torta cubana, torta de jamon`,
  ],
  [
    ['gluten', 'milk', 'soy'],
    `
      chips ahoy, chocolinas, chokis, double decker, emperador
      (combinado/chocolate/vainilla/nuez/piruetas/limon), pop tart, pop tarts, principe marinela, super 8`,
  ],
  [
    ['gluten', 'milk', 'sesame'],
    `
      cemita`,
  ],
  [
    ['gluten', 'milk', 'mustard'],
    `
      ploughman s, ploughmans, reuben`,
  ],
  [
    ['gluten', 'milk', 'celery'],
    `
      cottage pie, shepherd s pie, shepherds pie`,
  ],
  [
    ['gluten', 'milk', 'alcohol'],
    `
      cranachan`,
  ],
  [
    ['gluten', 'nuts', 'eggs'],
    `
      bisteeya, lebkuchen, pastilla moruna, ponche segoviano`,
  ],
  [
    ['gluten', 'shellfish', 'eggs'],
    `
      coconut shrimp, crab cake, ebi fry, haemul pajeon, kaki fry, prawn sandwich`,
  ],
  [
    ['gluten', 'eggs'],
    `
      ^mila, ^milas, a la romana, albondiga, apanada, apanado, aro de cebolla, ave mayo, ave palta, batter,
      battered, biscotti, bizcotela, breaded, brik, buenuelo, capeada, capeado, challah, chicken finger,
      chicken goujon, chicken parmesan, chicken parmigiana, chicken strip, chicken tender, chicken tenders,
      concha, cotoletta, dan bing, deditos de pollo, dorayaki, egg drop soup, egg foo young, empanada (de
      pollo/de ternera/criolla), empanado, empanizada, empanizado, escalopa, escalope, escalopin, fresh
      pasta, fried chicken, frikadelle, frikadeller, frikandel, frikkadel, frito mixto, fritter, fritura,
      galleta champana, galleta de la fortuna, genoise, gnocchi, hamantaschen, hojuela frita, kaiserschmarrn,
      karaage, katsu, kfc, kofta de res, kugel, ladyfinger, latke, marquesote, masa genovesa, matzah ball,
      matzo ball soup, mcchicken, meatball, meatloaf, melindro, milanesa, noqui, onion ring, pan de carne,
      papardelle, pappardele, pappardelle, pasta al huovo, pasta fresca, pastel de carne, pollo a la kiev,
      pollo frito, polpette, popeyes, rebozada, rebozado, rosco de vino, roscos fritos, rosquete, rosquilla,
      rosquita, salmorejo, savoiardi, schnitzel, silpancho, soleta, sopa castellana, sopa de ajo, sponge
      finger, struffoli, tagliatelle, tempura, tenpura, tiras de pollo, tortita, trancapecho, vainillas,
      zinger`,
  ],
  [
    ['gluten', 'eggs', 'shellfish', 'fish'],
    `
      crab stick, imitation crab, kanikama, krissia, palito de cangrejo, surimi, takoyaki`,
  ],
  [
    ['gluten', 'eggs', 'shellfish', 'pork', 'soy'],
    `
      kam lu wantan, taypa`,
  ],
  [
    ['gluten', 'eggs', 'fish'],
    `
      empanada de atun, empanadilla de atun, filet o fish, gefilte, gefiltefish, macarrones con atun,
      okonomiyaki, pan bagnat, sandwich vegetal, tuna sandwich, vegetal con atun`,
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
      all day breakfast sandwich, american breakfast, blt, chimi dominicano, chivito, club sandwich,
      completo italiano, cooked breakfast, desayuno americano, desayuno ingles, english breakfast,
      francesinha, fry up, full breakfast, full english, full scottish, gala pie, jucy lucy,
      kotlet schabowy, lomito arabe completo, maultaschen, pelmeni, sandwich club, sandwich de tres pisos,
      scotch egg, tonkatsu, tripleta, ulster fry, wantan, won ton, wonton, zurek`,
  ],
  [
    ['gluten', 'eggs', 'pork', 'soy'],
    `
      aeropuerto (especial/de pollo/de chancho/de mariscos), arroz aeropuerto, moo shu, mu shu, sopa wantan,
      sopa won ton, wonton soup`,
  ],
  [
    ['gluten', 'eggs', 'soy'],
    `
      arroz chino, arroz frito, chaufa, chow mein, egg roll, hiyashi chuka, hot and sour soup, morningstar,
      sopa agripicante, sukiyaki, yaki soba, yakisoba`,
  ],
  [
    ['gluten', 'eggs', 'soy', 'sesame'],
    `
      bibimbap`,
  ],
  [
    ['gluten', 'eggs', 'sesame'],
    `
      sabich`,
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
      (dorset/country crisp) cereals, ajo blanco, ajoblanco, baclava, baklava, baklawa, banket, banketstaaf,
      barra de cereal, barra de proteina, barrita energetica, bastela, bombay mix, cereal bar,
      cerkez tavugu, circassian chicken, clif bar, country crisp, crunchy nut, do si dos, dominosteine,
      energy bar, florentina, fruit n fibre, granola, honey bunches, honey nut cheerios, jordans crunchy,
      kadaif, kadayif, kataifi, maamoul, mamul, muesli, muhammara, musli, nature valley, nut cutlet,
      nut roast, panforte, panpepato, pastela, picada catalana, protein bar, romesco, trail mix bar,
      uncrustables`,
  ],
  [
    ['gluten', 'nuts', 'fish'],
    `
      xato`,
  ],
  [
    ['gluten', 'nuts', 'pork'],
    `
      mantecado, polvoron`,
  ],
  [
    ['gluten', 'nuts', 'pork', 'soy', 'sesame'],
    `
      dan dan mian`,
  ],
  [
    ['gluten', 'nuts', 'soy'],
    `
      (cacahuate/cacahuete/mani) japones, japanese peanut, gong bao, kung pao, manner wafers, neapolitaner, nutter butter`,
  ],
  [
    ['gluten', 'nuts', 'soy', 'sesame'],
    `
      dan dan noodles`,
  ],
  [
    ['gluten', 'nuts', 'sesame'],
    `
      chebakia, sellou`,
  ],
  [
    ['gluten', 'shellfish'],
    `
      allo scoglio, chicharron de (calamar/mariscos/pota/pulpo/langostinos), empanada de macha, har gau, har
      gow, jjamppong, po boy, poboy, rabas, seapak, soft shell crab`,
  ],
  [
    ['gluten', 'shellfish', 'fish'],
    `
      fideua, fritto misto, frittura di paranza, frittura mista, jalea de (mariscos/pescado), jalea mixta,
      pescatora`,
  ],
  [
    ['gluten', 'shellfish', 'fish', 'soy', 'sesame', 'pregnancy'],
    `
      (roll/rollo/maki) (california/philadelphia/filadelfia/acevichado), california roll, dragon roll, sushi`,
  ],
  [
    ['gluten', 'shellfish', 'pork', 'soy'],
    `
      dim sum, shumai, siomai, siu mai, sui mai`,
  ],
  [
    ['gluten', 'shellfish', 'pork', 'celery'],
    `
      gumbo`,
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
    ['gluten', 'shellfish', 'celery'],
    `
      etouffee`,
  ],
  [
    ['gluten', 'fish'],
    `
      (chopito/chopitos/calamar/calamares/puntillitas/choquitos/chocos/gambas/pescaditos/boquerones/sepia)
      (frito/fritos/frita/fritas), accra, acras, adobo gaditano, bacalaito, balik ekmek, cazon en adobo,
      chicharron de pescado, empanada de vigilia, empanada gallega, fish and chips, fish cake, fish finger,
      fish n chips, fish stick, fish taco, fishcake, fried fish, fritura malaguena, gorton s, gortons, lea
      and perrins, palito de pescado, palitos de merluza, pavia de bacalao, pescado frito, pescaito frito,
      pissaladiere, puttanesca, scampi and chips, soba noodles, soldadito de pavia, taco de pescado, tacos
      ensenada, tarama, taramasalata, varitas de merluza, worcester sauce, worcestershire`,
  ],
  [
    ['gluten', 'fish', 'pork'],
    `
      banh mi`,
  ],
  [
    ['gluten', 'fish', 'soy'],
    `
      agedashi tofu, donburi, gyudon, unadon, zaru soba`,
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
      ^completo, ^pan con lomo, alheira, amatriciana, bacon butty, bifana, black pudding, bocadillo de lomo,
      bollo prenao, bollu prenau, butifarra limena, butifarra peruana, choripan, clonakilty, coca de
      sobrasada, cumberland sausage, empanada de lomo, farinato, frosted mini wheats, gachamiga, gachas
      manchegas, gnocco fritto, goetta, gua bao, guacamaya, guajolota, hojaldrina, hornazo, hotdog, kolache,
      leberkassemmel, lincolnshire sausage, lomito palta, lonche de pierna, lucky charms, lumpia, manteca
      colora, matriciana, mcrib, melton mowbray, migas extremenas, migas manchegas, montado de lomo,
      morcipan, olive ascolane, pan minero, pepito de lomo, piadina, piadine, pig in blanket, pigs in a
      blanket, porotos con riendas, prenado, prenao, preparado de chorizo, saltimbocca, sandwich de lomito,
      sausage and mash, sausage butty, sausage casserole, saveloy, serranito, siopao, stornoway, torta
      ahogada, torta de pierna, tourtiere, white pudding, xiao long bao, xiaolongbao`,
  ],
  [
    ['gluten', 'pork', 'soy'],
    `
      butadon, char siu, frosted pop tarts, gyoza, jiaozi, pot sticker, potsticker, shogayaki,
      zha jiang mian, zhajiangmian`,
  ],
  [
    ['gluten', 'pork', 'soy', 'sesame'],
    `
      tantanmen`,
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
      adobo filipino, ajinomen, ajinosillao, beef and broccoli, black bean sauce, chinese takeaway,
      chop suey, crispy duck pancakes, cup noodle, doenjang, eel sauce, fideos instantaneos, filipino adobo,
      frazzles, general tso, gochujang, hakka noodles, hoisin, inarizushi, instant noodle, jajangmyeon,
      jjajangmyeon, katsu curry, kecap manis, ketjap manis, kikkoman, linda mccartney, lo mein,
      lomo saltado, manchurian, maruchan, mie goreng, mongolian beef, nissin, orange chicken, pad see ew,
      pancit, pato laqueado, pato pekin, paty, peking duck, pollo agridulce, pollo saltado, ponzu,
      pot noodle, ramyeon, ramyun, rollito de primavera, rollitos de primavera, rollo de primavera,
      rollo primavera, salsa agridulce, salsa china, salsa de (soja/soya), salsa de ostra, salsa soja,
      salsa soya, saltado de pollo, shoyu, sillao, siyau, soy sauce, soya sauce, spring roll, ssamjang,
      stir fry sauce, sukyaki, super noodles, sweet and sour, sweet and sour chicken, tallarin chino,
      tallarin saltado, teriyaki, ti pa kay, tteokbokki, veggie burger, yakitori, yatekomo`,
  ],
  [
    ['gluten', 'soy', 'sesame'],
    `
      bulgogi, chi jau cuy, chi jau kay, chicken teriyaki, japchae, korean bbq, korean fried chicken, sesame
      chicken, yangnyeom`,
  ],
  [
    ['gluten', 'sesame'],
    `
      bagel everything, burger bun, everything bagel, hamburger bun, hot dry noodles, ines rosales, lahmacun,
      manakish, pan de hamburguesa, pan para hamburguesa, shawarma, simit, torta de aceite`,
  ],
  [
    ['gluten', 'mustard'],
    `
      branston`,
  ],
  [
    ['gluten', 'celery'],
    `
      bisto, chicken noodle soup, gravy granules, harira, marmite, ribollita, sopinstant`,
  ],
  [
    ['gluten', 'sulphites'],
    `
      mote con huesillo`,
  ],
  [
    ['gluten', 'alcohol'],
    `
      ^cana, ^corona, ale, alhambra reserva, ambar especial, amstel, andes origen, beer, birra, bock, brahma,
      bud light, budweiser, caguama, carling, cerveza, chela, chelada, cheve, clara con casera, clara con
      limon, club colombia, coors, cruzcampo, cusquena, doble malta, doppelbock, dos equis, estrella damm,
      estrella galicia, fanschop, fosters, guinness, hefeweizen, heineken, ipa, kunstmann, kvass, lager,
      lambic, london pride, mahou, michelada, miller lite, modelo especial, newcastle brown, pilsen, pilsner,
      quilmes, radler, san miguel, schop, shandy, stella artois, stout, tecate, tennents, weissbier, witbier`,
  ],
  [
    ['gluten', 'pregnancy'],
    `
      crudo aleman, haggis, kibbe crudo, kibbe nayeh, kibbeh nayyeh`,
  ],
  [
    ['milk', 'eggs'],
    `
      almojabana, bearnaise, bearnesa, belle helene, ben and jerry s, ben and jerrys, biscuit glace, breyers,
      budin, buttercream, changua, chile relleno, chipa, copa melba, crema catalana, crema de mantequilla,
      crema inglesa, crema quemada, crema volteada, creme anglaise, creme brulee, creme egg, cunape, custard,
      desayuno chapin, dulce de huevo, egg bake, egg bite, elote con (mayonesa/queso/crema), elote en vaso,
      elote preparado, esquite, eton mess, flan, floating island, fritata, frittata, gelato, haagen dazs,
      helado, hidden valley, holandesa, hollandaise, ice cream, icecream, ile flottante, isla flotante,
      jericalla, leche asada, leche nevada, lemon curd, lemon meringue, magnum, mexican street corn, mousse,
      mus de chocolate, natilla, natillas, nieve de vainilla, omelet, omelete, omelette, pan de bono, pan de
      yuca, pandebono, pandeyuca, papa a la huancaina, parfait, pastel de choclo, pavlova, peach melba,
      peziduri, pudding, pudin, quesillo, ranch, ranchera dressing, rocoto relleno, scrambled egg,
      semifreddo, sopa paraguaya, stracciatella soup, sundae, suspiro a la limena, suspiro limeno, talenti,
      zapallitos rellenos`,
  ],
  [
    ['milk', 'eggs', 'nuts'],
    `
      almendrado, franchipan, frangipan, frangipane, macaron, spumoni, torta caprese, turron de yema`,
  ],
  [
    ['milk', 'eggs', 'shellfish'],
    `
      chupe de camarones`,
  ],
  [
    ['milk', 'eggs', 'fish'],
    `
      green goddess, kedgeree, pastel de (pescado/cabracho/cabrarroca/merluza)`,
  ],
  [
    ['milk', 'eggs', 'pork'],
    `
      bavarois, bavaroise, chef salad, cobb, los tres golpes, pichanga, tres golpes`,
  ],
  [
    ['milk', 'eggs', 'soy'],
    `
      viennetta`,
  ],
  [
    ['milk', 'eggs', 'alcohol'],
    `
      crema de vie, eggnog, ponche crema, ponche de huevo, rompope, sabajon, sambayon`,
  ],
  [
    ['milk', 'eggs', 'alcohol', 'pregnancy'],
    `
      egg nog`,
  ],
  [
    ['milk', 'nuts'],
    `
      almon ris, almond joy, almond roca, baby ruth, bacio perugina, badam halwa, badam milk, banana split,
      bocadito holanda, butterfinger, celebrations (tub/chocolates/chocolate), chocolate con almendras,
      chocolate con avellanas, chocolate sublime, chocolate turtle, chocoteja, chunky monkey, conguitos,
      enmolada, ferrero, fruit and nut, gajar halwa, galak con avellanas, gianduia, gianduja, guatita,
      hazelnut spread, heath bar, intxaursaltsa, kheer, kinder happy hippo, korma, kulfi, ladoo, llapingacho,
      m and m, m and ms, m and ms peanut, marathon bar, mont blanc, mozart kugel, mozartkugel, mr goodbar,
      navratan, nocciolata, nogada, nucita, nutrageous, pasanda, payasam, peanut butter cup, peanut m and ms,
      pesto, phirni, picnic bar, pirulin de avellana, praline, princesa chocolate, raffaello, rasmalai, reese
      s, reeses, rocky road, sahne nuss, shahi paneer, skor bar, snickers, star bar, sublime
      (clasico/blanco/galleta/extremo/almendras/chocolate), suchard, tejas de manjar, topic bar, turron de
      chocolate, turtles candy, vizzio, whole nut`,
  ],
  [
    ['milk', 'nuts', 'soy'],
    `
      duvalin, marroc, nocilla, nucrem, nutella, quality street, toblerone`,
  ],
  [
    ['milk', 'nuts', 'alcohol'],
    `
      torito de cacahuate, torito veracruzano`,
  ],
  [
    ['milk', 'shellfish'],
    `
      bisque, concha a la parmesana, coquille (st/saint) jacques, crab dip, lobster thermidor, pastel de
      jaiba, potted (shrimp/shrimps/prawns/crab), taco gobernador`,
  ],
  [
    ['milk', 'shellfish', 'fish'],
    `
      fisherman s pie, fishermans pie, seafood chowder`,
  ],
  [
    ['milk', 'fish'],
    `
      bagna cauda, brandada, brandade, janssons frestelse, janssons temptation, lenguado meuniere,
      plokkfiskur, sole meuniere`,
  ],
  [
    ['milk', 'pork'],
    `
      alambre, antipasti, antipasto, choriqueso, gelatina mosaico, hunter chicken, loaded fries, loaded
      potato, manteca, paleta payaso, panna cotta, papas locas, potato skins, pupusa revuelta, tartiflette,
      truffade, volcan de pastor, wedge salad`,
  ],
  [
    ['milk', 'soy'],
    `
      chocolate blanco, chocolate con leche, chocolatina, dairy milk, dove (chocolate/chocolates/promises),
      ghirardelli, milka`,
  ],
  [
    ['milk', 'sesame'],
    `
      til ladoo`,
  ],
  [
    ['milk', 'alcohol'],
    `
      ^coquito, amarula, baileys, bananas foster, barraquito, brandy alexander, cafe irlandes, cola de mono,
      crema irlandesa, irish coffee, irish cream, mudslide, sheridans, syllabub, white russian`,
  ],
  [
    ['milk', 'pregnancy'],
    `
      bleu, bleu d auvergne, blue cheese, cabrales, cambozola, danish blue, dolcelatte, fourme d ambert,
      gamonedo, gamoneu, gorgonzola, leche (cruda/sin pasteurizar/no pasteurizada/bronca/recien ordenada),
      queso (crudo/sin pasteurizar/ no pasteurizado/artesano de leche cruda), queso azul, queso fresco
      artesanal, queso picon, raw cheese, raw cream, raw milk, roquefor, roquefort, saint agur, stilton,
      torta de la serena, torta del casar, valdeon`,
  ],
  [
    ['nuts', 'pork'],
    `
      carapulca, carapulcra`,
  ],
  [
    ['eggs', 'nuts'],
    `
      empinonado, garrapinada, hueso de santo, kransekake, marquesa, marzipan, mazapan, nougat, panellet,
      peladilla, pepitoria, ricciarelli, tarta de santiago, torrone, toucinho do ceu, turron, zimtsterne`,
  ],
  [
    ['eggs', 'nuts', 'shellfish', 'fish'],
    `
      nasi lemak`,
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
      gulas, kamaboko, kani, narutomaki`,
  ],
  [
    ['eggs', 'shellfish', 'fish', 'pork'],
    `
      palabok, pancit malabon`,
  ],
  [
    ['eggs', 'shellfish', 'pork'],
    `
      arroz tres delicias, arroz trifasico, special fried rice`,
  ],
  [
    ['eggs', 'shellfish', 'soy'],
    `
      char kuey teow, char kway teow, nasi goreng`,
  ],
  [
    ['eggs', 'fish'],
    `
      ajoarriero, atascaburras, bacalao a bras, bacalao dorado, bacalhau a bras, bourride, causa de atun,
      chawanmushi, egg royale, ensalada campera, ensalada mixta, ensaladilla, forshmak, gazpachuelo,
      huevos rellenos, huevos royale, mojete, nicoise, palta reina, pan de atun, potaje de vigilia,
      scotch woodcock, shuba, tomate relleno, vitel tone, vitel tonne, vitello tonnato, vithel thone`,
  ],
  [
    ['eggs', 'fish', 'pork'],
    `
      com tam`,
  ],
  [
    ['eggs', 'pork'],
    `
      arroz con costra, arroz paisa, bandeja paisa, chorrillana, duelos y quebrantos, huevos a la flamenca,
      huevos rotos, jimmy dean, pique macho, revuelto gramajo, sopa de picadillo, tamal criollo,
      yangzhou fried rice`,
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
      advocaat, advokat, clover club, pisco sour, porto flip, sabayon, whiskey sour, whisky sour,
      zabaglione, zabaione`,
  ],
  [
    ['eggs', 'pregnancy'],
    `
      alioli casero, homemade aioli, homemade ice cream, homemade mayo, homemade mayonnaise,
      homemade mousse, huevo (pochado/poche/escalfado), huevo crudo, huevo pasado por agua, masa cruda,
      mayonesa casera, merengue crudo, mousse casera, poached egg, raw batter, raw dough, raw egg, raw yolk,
      runny egg, soft boiled egg, sunny side up, tiramisu casero, yema cruda`,
  ],
  [
    ['nuts', 'shellfish'],
    `
      kare kare, rojak, xinxim`,
  ],
  [
    ['nuts', 'shellfish', 'fish'],
    `
      massaman, panang curry, papaya salad, som tam, som tum, vatapa`,
  ],
  [
    ['nuts', 'shellfish', 'sesame'],
    `
      romeritos`,
  ],
  [
    ['nuts', 'fish'],
    `
      bun bo nam bo, corviche, ensalada thai, siomay`,
  ],
  [
    ['nuts', 'soy'],
    `
      ketoprak, satay, sate`,
  ],
  [
    ['nuts', 'sesame'],
    `
      bang bang chicken, dukkah, duqqa, mole, pipian, salsa macha`,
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
      acaraje, arros (a banda/negre/del senyoret), arroz a banda, arroz del senyoret, arroz marinero, arroz
      negro, bobo de camarao, bouillabaisse, bullabesa, caldero murciano, caruru, cataplana, cioppino, curry
      rojo thai, curry verde, fisherman soup, green curry, gula, kimchee, kimchi, krab, laksa, moqueca,
      paella, paila marina, palito de mar, parihuela, red curry paste, red thai curry, seafood soup, seafood
      sticks, siete mares, sopa de mariscos, sopa de pescado, sopa marinera, summer roll, suquet, thai curry
      paste, thai red curry, tom yam, tom yum, txaka, xo sauce, zarzuela`,
  ],
  [
    ['shellfish', 'fish', 'pork'],
    `
      banh xeo, bun mam, bun rieu, kimchi jjigae, paella mixta`,
  ],
  [
    ['shellfish', 'fish', 'soy'],
    `
      drunken noodles, pad kee mao`,
  ],
  [
    ['shellfish', 'fish', 'soy', 'sesame', 'pregnancy'],
    `
      chirashi`,
  ],
  [
    ['shellfish', 'fish', 'pregnancy'],
    `
      aguachile, leche de pantera, leche de tigre`,
  ],
  [
    ['shellfish', 'pork'],
    `
      angels on horseback, bicol express, curanto`,
  ],
  [
    ['shellfish', 'pork', 'celery'],
    `
      jambalaya`,
  ],
  [
    ['shellfish', 'sesame'],
    `
      gunkan, poke mixto`,
  ],
  [
    ['shellfish', 'celery'],
    `
      clamato`,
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
      miso soup, oden, pad kra pao, pad krapow, sopa de miso`,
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
      (tartar/tartare/tartara/tartaro) de (atun/salmon/lubina/pescado/dorada/corvina/trucha), acevichada,
      acevichado, ahumado de pescado, ahumados, albacora, arenque marinado, atun ahumado, atun crudo,
      atun patudo, atun rojo, bacalao ahumado, bigeye, blanquillo del norte, bluefin, boqueron (en
      vinagre/marinado), cailon, caviar, cazon, cebiche, ceviche, crudo de (pescado/atun/corvina),
      emperador, escualo, gravad lax, gravadlax, king mackerel, kinilaw, lomi lomi, lox, lucio, marlin,
      marrajo, matjes, matjesfilet, northern pike, orange roughy, pejegallo, pescado ahumado, pescado crudo,
      pescado marinado crudo, pez espada, quella, quelvacho, raw fish, raw salmon, raw tuna, salmon ahumado,
      salmon crudo, salmon curado, salmon marinado, sebiche, seviche, shark, smoked fish, smoked mackerel,
      smoked salmon, smoked trout, swordfish, tiburon, tilefish, tintorera, tollo, toyo, trucha ahumada`,
  ],
  [
    ['pork', 'soy'],
    `
      budae jjigae, ma po tofu, mapo tofu, slim jim`,
  ],
  [
    ['pork', 'mustard'],
    `
      currywurst`,
  ],
  [
    ['pork', 'pregnancy'],
    `
      braunschweiger, cantimpalo, cecina san jorge, cecinas, fuet, jamon crudo, jamon curado, la piara,
      leberwurst, liverwurst, navidul, parma ham, pate, prosciutto, rillette, salame, salami, salamin,
      salchichon, serrano ham, sobrasada, tabla de embutidos, tabla iberica, tapa negra, terrina, terrine`,
  ],
  [
    ['soy', 'sesame'],
    `
      (seaweed/wakame) salad, ensalada de algas, japanese seaweed`,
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
      bordeaux, borgona chileno, buck s fizz, bucks fizz, bulmers, burdeos, burgundy, byrrh, cabernet,
      calimocho, carmenere, cava, chablis, chacoli, champagne, champaign, champan, champana, chardonnay,
      chianti, chicha de uva, cider, cinzano, clerico, clericot, copa de
      (vino/cava/champan/tinto/blanco/jerez/rosado), crianza, dubonnet, espumante, espumoso, gamay,
      gewurztraminer, gluhwein, godello, gran reserva, hidromiel, jerez, kalimotxo, kir, kopparberg,
      lambrusco, lillet, magners, malaga virgen, malbec, manzanilla de sanlucar, marsala, martini, mead,
      mencia, merlot, mimosa, mistela, monastrell, montepulciano, moscatel, nebbiolo, old mout, oloroso,
      oporto, pedro ximenez, perry, pinot grigio, pinot noir, pipeno, primitivo, priorat, prosecco, proseco,
      rebujito, ribeiro, ribera del duero, riesling, rioja, sancerre, sangiovese, sangria, sauvignon blanc,
      sherry, shiraz, sidra, spritz, spumante, strongbow, syrah, tannat, tempranillo, terremoto, thatchers,
      tinto con casera, tinto con limon, tinto de verano, tinto reserva, torrontes, txakoli, valpolicella,
      verdejo, vermouth, vermu, vermut, vino, wine, zinfandel, zurracapote`,
  ],
  [
    ['alcohol', 'pregnancy'],
    `
      licor`,
  ],
];
