import type { RestrictionKey } from '#/data/food/restrictions';

/**
 * Names of foods and dishes from labels, menus and shopping lists: by restriction those that must be warned of, and
 * harmless ones that look like them.
 */
export const NAMES_OF_FOODS: Record<RestrictionKey, { contains: string; free: string }> = {
  gluten: {
    contains: `
      Agua de cebada · Ajoblanco · Alfajores de chocolate · All-purpose flour · Almidón de trigo · Almidón
      modificado de trigo · Apple crumble · Apple pie · Arepa de trigo · Avena · Avena en hojuelas · Avena
      sativa · Avocado toast · Bagel · Baguette · Baklava · Bao bun · Bao de cerdo · Barley and vegetable
      soup · Barley malt extract · Barquillos · Barra de pan · Bastones de pan · Batter · Battered fish ·
      Bebidas malteadas · Bechamel · Beef and Guinness stew · Beef stroganoff with egg noodles · Beef
      Wellington · Berenjenas rebozadas · Besamel · Biscotes · Biscuits · Bizcocho · Bizcotelas · Blueberry
      muffin · Bocadillo vegetal · Bocata de calamares · Bolillo · Bollería · Bollo de leche · Bollos · Brazo
      de gitano · Brazo de reina · Bread and butter pudding · Bread flour · Breadcrumbs · Breaded chicken ·
      Breaded mozzarella · Breadsticks · Brownie · Bruschetta · Bruschetta de tomate · Bulghur · Bulgur ·
      Bulgur fino · Bulgur wheat · Bun · Burger bun · Buñuelos de viento · Béchamel sauce · Cachitos de jamón
      · Calamares rebozados · Calzone · Canelones · Cannelloni · Cannoli siciliano · Cebada · Cerveza ·
      Chapata · Chapata integral · Cheese and onion pasty · Cheeseburger · Chicken and mushroom slice ·
      Chicken balti pie · Chicken fried steak · Chicken katsu sando · Chicken Kiev · Chocolate digestives ·
      Choripán · Chow mein · Churros · Cinnamon swirl · Club sandwich · Coditos · Cookies · Copos de avena
      integrales · Copos de espelta · Cordon bleu · Cornish pasty · Couscous · Cracked wheat · Crackers ·
      Cream crackers · Crispy chicken strips · Crispy duck pancakes · Croque monsieur · Crostini con tomate ·
      Crumpets · Crutones · Cupcake · Cuscus · Cuscús marroquí · Digestive biscuits · Dona glaseada · Donas ·
      Donas glaseadas · Donut · Doughnuts · Dumplings · Durum · Durum wheat semolina · Döner kebab · Egg
      noodles · Egg rolls · Emmer · Empanada de pino · Empanada gallega · Empanada tucumana · Empanadas de
      humita · Empanadillas · Empanado · Ensaimada · Escalope · Escaña · Espaguetis · Espelta · Extracto de
      malta de cebada · Farfalle · Farina · Farro · Fettuccine · Fibra de trigo · Fideos · Fideuá · Filete
      empanizado · Filo pastry · Fish and chips · Fish finger sandwich · Fish sticks · Flamenquín · Flapjack
      · Focaccia · Freekeh · French toast · Fusilli · Galletas · Galletas María · Galletitas de agua · Germen
      de trigo · Gingerbread · Gluten · Gnocchi · Graham crackers · Graham flour · Granola · Grisines ·
      Hallulla · Ham and leek pasty · Hamburguesa con queso · Harina 0000 · Harina común · Harina de cebada ·
      Harina de centeno · Harina de fuerza · Harina de malta · Harina de repostería · Harina de trigo ·
      Harina integral · Hoisin sauce · Hojaldre · Hojaldritos de manzana · Hordeum vulgare · Horlicks · Hot
      cross bun · Hot dog · Instant noodles · Jarabe de malta · Kamut · Katsu curry · Kibbeh · Kuchen de
      manzana · Lager · Lasagne · Lasaña · Lasaña vegetal · Lavash · Leche malteada · Lentejas con fideos ·
      Linguine · Lo mein · Locro con trigo · Lomo saltado · Macaroni · Magdalena · Malt extract · Malta ·
      Malta de cebada · Malted barley · Malted milk biscuits · Mantecadas · Mantecados · Marraqueta · Masa de
      empanada · Masa filo · Masa para pizza · Masa quebrada · Matzah · Medialuna con jamón y queso ·
      Medialunas · Medias noches · Michelada · Migas extremeñas · Milanesa de soja · Milhojas · Milhojas de
      dulce de leche · Mini tostas crujientes · Mollete · Montadito de lomo · Mote con huesillos · Muffin ·
      Napolitana de chocolate · Noodles · Nuggets de pollo · Oatmeal · Okonomiyaki · Onion rings ·
      Orecchiette · Orzo · Ovaltine · Palitos de pescado · Palmera de chocolate · Pan con chicharrón · Pan
      con tomate · Pan de bono con trigo · Pan de campo · Pan de chapata con aceite · Pan de masa madre · Pan
      de molde · Pan de Pascua · Pan dulce · Pan francés · Pan rallado con ajo y perejil · Pan árabe ·
      Pancakes · Panecillos · Panettone · Panetón · Panini · Panko · Pappardelle · Paratha · Pasta · Pasta
      filo · Pastel de chocolate · Pastel de cumpleaños · Pastel de tres leches · Pasteles · Pastrami bagel ·
      Pearl barley · Pechuga de pollo rebozada con patatas · Penne · Phyllo dough · Picarones · Pie crust ·
      Pierogi · Pionono · Pita · Pita de falafel · Pitta bread · Pizza · Plain flour · Ploughman's with
      crusty bread · Pollo a la milanesa · Pollo apanado · Pollo empanado · Pollo empanizado · Pollo teriyaki
      con fideos · Polvorones · Ponqué · Pot stickers · Pretzel · Pretzels · Profiteroles · Proteína de trigo
      · Proteína de trigo hidrolizada · Proteína de trigo texturizada · Puchero con fideos · Puff pastry ·
      Pumpernickel · Ramen de pollo · Raviolis · Rebanadas de pan tostado · Regañás · Reuben sandwich · Roll
      de canela glaseado · Rollitos de primavera · Rollitos vietnamitas fritos · Rollos primavera · Rosca de
      Reyes · Roscón de Reyes · Rosquillas · Rosquillas de anís · Roti · Rusks · Salmorejo · Salsa bechamel ·
      Salsa de soya · Salsa teriyaki · Salvado de avena · Salvado de trigo · Samosas · San Jacobo · Sandwich
      · Schnitzel · Scones with jam · Secale cereale · Seitan · Seitán · Self-raising flour · Semolina flour
      · Shawarma · Shortbread · Shortcrust pastry · Sillao · Sopa de ajo · Sopa de ajo castellana · Sopa de
      estrellitas · Sopa de fideos · Sopa de letras · Sopa de sémola · Sopa de tortellini · Sopa juliana con
      fideos · Sopaipillas · Sopaipillas con pebre · Sorrentinos · Sourdough toast · Sponge cake · Sponge
      fingers · Spring rolls · Steak and ale pie · Steak and kidney pie · Sticky toffee pudding · Stollen ·
      Stout · Sándwich · Sándwich de miga triple · Sándwich de pollo y aguacate · Sémola · Sémola de trigo
      duro · Tabbouleh · Tabulé · Tagliatelle · Tagliatelle al ragù · Takoyaki · Tallarines · Tallarines
      verdes con bistec · Tarta de acelga · Tarta fina de manzana · Tarta Sacher · Tempura · Tempura de
      verduras · Tequeños de queso · Tiramisú · Toastie · Tonkatsu · Torrijas · Torta ahogada · Torta de
      chocolate · Torta de jamón · Tortellini · Tortilla de harina · Tortilla de trigo · Tortita de trigo con
      hummus · Tostadas con tomate · Trifle · Trigo · Trigo burgol · Trigo candeal · Trigo duro · Triticale ·
      Triticum aestivum · Udon · Vigilantes · Vital wheat gluten · Wafer · Wafers · Wheat · Wheat bran ·
      Wheat germ · Wheat protein · Wheat starch · Whole wheat · Wholemeal flour · Wholewheat flour · Wontons
      · Wrap de pavo y queso · Yakisoba · Yorkshire pudding · Yorkshire puddings · Ñoquis · Capeletis ·
      Chusco · Llonguet · Suizos · Bamba de nata · Ochíos · Bica gallega · Larpeira · Coca de llardons ·
      Bunyols · Tortell · Burros percherones · Flautitas · Frolitas · Pepas de membrillo · Scons · Wawas ·
      Dobladas · Churrasco italiano · Tortilla de rescoldo · Chumbeque · Catalinas · Domplinas · Acemitas ·
      Tunjas · Mallorcas · Yaniqueques · Domplines · Quipes · Stottie · Chip butty · Cheese cob · Bloomer ·
      Bara brith · Bialy · Hordein · Gliadina · Hostias · Marranitos · Sfogliatelle · Barmbrack · Trahanas ·
      Mixto de jamón y queso · Mitraillette · Boxty · Singing hinnies · Soreen · Goetta · Espirales tricolor
      · Figazza`,
    free: `
      Alfajor sin TACC · Alforfón · Almidón de maíz modificado · Almidón de yuca · Almond flour · Almond
      paste · Amaranto · Arepa de carne mechada · Arepa de queso · Arepas de maíz blanco · Arroz · Arroz a la
      mexicana · Arroz con leche · Arroz inflado con chocolate · Arroz integral · Arroz tres delicias
      congelado · Avellanas tostadas · Avena sin gluten · Baked sweet potato · Bollo de maíz · Buckwheat ·
      Buckwheat flour · Burrito bowl · Butternut squash · Caramelos de menta · Carne en vara · Carne picada ·
      Carpaccio · Cerveza sin gluten · Ceviche · Ceviche de camarón · Ceviche de pescado · Cheese omelette ·
      Chicharrón con yuca · Chicken and rice · Chickpea flour · Chickpea pasta · Chile con carne · Chips de
      kale · Chips de yuca · Coconut aminos · Coconut flour · Corn cakes · Corn on the cob · Corn starch ·
      Corn tortillas · Cornmeal · Cornstarch · Courgetti · Crackers de arroz · Crepas sin gluten · Dextrosa ·
      Ensalada de atún · Ensalada de garbanzos · Ensalada de quinoa y aguacate · Espárragos · Fideos de arroz
      con verduras · Frijoles charros · Fécula de mandioca · Fécula de patata · Galletas sin gluten ·
      Gelatina de limón · Ginger beer · Glass noodles · Gluten-free bread · Gluten-free oats · Gram flour ·
      Grilled halloumi · Grilled salmon · Hallaca · Hamburguesa de lentejas · Harina de algarroba · Harina de
      almendra · Harina de almendras · Harina de garbanzo · Harina de garbanzos · Harina de lentejas · Harina
      de linaza · Harina de mandioca · Harina de maíz · Harina de mijo · Harina de plátano · Harina de quinoa
      · Harina de soja · Harina de sorgo · Harina de trigo sarraceno · Harina de yuca · Harina PAN · Harina
      sin gluten · Humitas · Jacket potato · Jarabe de glucosa · Jarabe de maltitol · Konjac noodles ·
      Lettuce wraps · Libre de gluten · Maicena · Maltitol · Maltodextrina · Maltosa · Mango lassi · Masa
      harina · Migas de atún · Mijo · Millet · Nachos con guacamole · No gluten · Noodles de arroz · Paletas
      de limón · Pan de yuca · Pan-fried salmon · Pan-seared scallops · Panela · Pangasius · Panna cotta ·
      Papas a la francesa · Pasta de ají · Pasta de arroz · Pasta de cacao · Pasta de dátiles · Pasta de
      sésamo · Pasta de tomate · Pasta sin gluten · Pastel azteca · Pastel de choclo · Pastel de papa ·
      Pasteles de papa · Patatas asadas al romero · Patatas bravas · Patty pan squash · Pizza libre de gluten
      · Plastic wrap · Polenta · Pollo a la plancha con arroz · Pollo en salsa de tomate · Potato starch ·
      Pupusa · Pure de papas · Puré de yuca · Quinoa · Raspberry sorbet · Rice cakes · Rice pudding · Risotto
      · Risotto de setas · Sancocho de gallina · Semillas tostadas · Sheet pan chicken · Shirataki noodles ·
      Sin harina de trigo · Sirloin steak with chips · Sopes de frijol · Sorghum · Sorgo · Spaghetti squash ·
      Sweet potato wedges · Tacos de maíz con carne · Tamal · Tamari sin gluten · Tapioca flour · Tarta de
      Santiago · Teff · Tomato paste · Torta del Casar · Tortas de arroz · Tortilla de patatas · Tortilla
      española · Tortilla francesa · Tortillas de maíz · Tortitas de maíz con chocolate · Tostadas de maíz ·
      Tostadas de maíz horneadas · Tostones con ajo · Trigo sarraceno · Turkey chilli · Yogur natural con
      miel · Harina P.A.N. · Pancake syrup · Pancita · Gofio de maíz · Sushi rice`,
  },
  lactose: {
    contains: `
      Ají de gallina · Arequipe · Arroz con leche · Ayran · Baileys · Banoffee pie · Batido de leche ·
      Bechamel · Besamel · Brioche · Burrata · Butter · Butter chicken · Butter oil · Butterfat · Buttermilk
      · Butterscotch · Béchamel · Caffè latte · Café cortado · Cajeta · Calzone · Caprese · Capuchino ·
      Cheese · Cheeseburger · Cheesecake · Chicken tikka masala · Chocolate blanco · Chocolate con leche ·
      Clotted cream · Condensed milk · Cream cheese · Crema agria · Crema láctea · Crema para batir · Crema
      pastelera · Crema ácida · Crepes · Croissant · Croque monsieur · Cruasán · Crème brûlée · Crème fraîche
      · Crêpes · Cuajada con miel · Curds and whey · Dairy solids · Derivados lácteos · Double cream · Feta ·
      Flan · Flat white · Fondue de queso · Fromage frais · Gelato · Gofres · Grasa de leche · Gratén
      dauphinois · Greek yogurt · Grilled cheese · Halloumi · Helado · Helado de vainilla · Hollandaise sauce
      · Hot chocolate with milk · Irish cream · Jocoque · Kefir · Kéfir · Labneh · Lactosa · Lactose ·
      Lactosuero · Lasaña · Lassi · Latte · Latte macchiato · Leche · Leche condensada · Leche cultivada ·
      Leche de búfala · Leche de oveja · Leche descremada · Leche desnatada · Leche en polvo · Leche
      evaporada · Leche malteada · Licuado de plátano con leche · Mac & cheese · Malteada · Malted milk ·
      Mantequilla sin sal · Mascarpone · Media crema · Merengada · Milk · Milk chocolate · Milk fat · Milk
      protein · Milkfat · Milkshake · Mozzarella · Muzzarella · Nata · Nata para cocinar · Natillas · Nutella
      · Pan de queso · Pancakes · Pandebono · Panna cotta · Panqueques · Papa a la huancaína · Papas a la
      huancaína · Patatas gratinadas · Permeado de suero · Petit suisse · Pizza margarita · Potatoes au
      gratin · Producto lácteo · Proteína de suero · Proteína láctea · Proteínas de leche · Provoleta · Quark
      · Quesadilla · Quesillo · Queso · Queso cottage · Queso crema · Queso fundido · Queso Oaxaca · Queso
      panela · Raclette · Raita · Ranch dressing · Requesón · Ricota · Ricotta · Salsa alfredo · Salsa blanca
      · Salsa cuatro quesos · Salsa holandesa · Shortbread · Skimmed milk powder · Skyr · Sour cream ·
      Spanakopita · Stracciatella · Stroganoff · Suero de leche en polvo · Suero de mantequilla · Sueros
      lácteos · Sweet whey · Sándwich mixto · Sólidos de leche · Sólidos lácteos · Tequeños · Tiramisú · Tres
      leches · Unsalted butter · Waffles · Whey protein concentrate · Whey protein isolate · Whipping cream ·
      White chocolate · Whole milk · Yoghurt · Yogur · Yogur griego · Yogurt batido · Yorkshire pudding ·
      Lágrima · Soft serve`,
    free: `
      Almond butter · Almondmilk · Arroz con pollo · Bean curd · Berenjena · Butter beans · Café solo ·
      Calcium lactate · Cardo mariano · Cashew butter · Chocolate negro sin leche · Cocoa butter · Coconut
      cream · Coconut milk · Cream soda · Creamy peanut butter · Crema de almendras · Crema de arroz · Crema
      de avellanas · Crema de cacahuate · Crema de cacahuete · Crema de coco · Custard apple · Dairy-free ice
      cream · Delactosed milk, lactose free · Guacamole · Helado sin lácteos · Hummus · Lactic acid · Lactose
      free yogurt · Leche 0 % lactosa · Leche 0% lactosa · Leche de almendras · Leche de alpiste · Leche de
      arroz · Leche de avellanas · Leche de coco · Leche de nueces · Leche de quinoa · Leche de soja · Leche
      de soya · Leche deslactosada · Leche sin lactosa · Leche vegetal · Lechuga · Lechón asado · Macadamia
      milk · Manteca de cacao · Manteca de cerdo · Manteca de karité · Manteca vegetal · Mantequilla de
      anacardo · Mantequilla de cacahuete · Mantequilla de maní · Mantequilla vegana · Margarina sin leche ·
      Milk thistle · Milk-free chocolate · Nata sin lactosa · Nata vegana · Nopales · Nut butter · Oat milk ·
      Oat milk latte · Oatmilk · Pan sin leche · Pea milk · Peanut butter · Plant-based cheese · Plant-based
      milk · Queso sin lactosa · Queso vegano · Rice milk · Shaving cream · Shea butter · Sopa de lentejas ·
      Soy milk · Soya milk · Sunflower seed butter · Tofu · Vegan butter · Vegan cheese · Yogur de soja ·
      Ácido láctico · Cleansing milk`,
  },
  milk: {
    contains: `
      Aceitunas con feta · Affogato · Ají de gallina · Alfa-lactoalbúmina · Anhydrous milk fat · Arepa con
      queso · Arequipe · Arroz con leche · Arroz con leche y canela · Arroz cremoso de setas y parmesano ·
      Asiago · Ayran · Bacalao gratinado · Banana split · Banoffee pie · Bechamel · Beta-lactoglobulin ·
      Betalactoglobulina · Blue cheese dressing · Brie · Brioche · Brócoli con bechamel · Burrata · Butter ·
      Butter chicken · Butterfat · Buttermilk · Butterscotch · Cabrales · Cachapa con queso · Caesar salad ·
      Caffè latte · Café bombón · Café cortado · Café latte descafeinado · Calcium caseinate · Calzone ·
      Camembert · Cappuccino · Caprese · Capuchino · Caramel frappuccino · Caramelo de dulce de leche ·
      Casein · Caseinato amónico · Caseinato cálcico · Caseinato de calcio · Caseinato de sodio · Caseinatos
      · Caseína micelar · Chai latte · Champiñones a la crema · Cheddar biscuits · Cheeseburger · Cheesy
      chips · Chicken Alfredo · Chicken korma · Chips sabor queso · Chocolate a la taza con leche · Chocolate
      blanco · Chocolate con leche · Chocolate con leche 30% cacao · Choripán con queso provolone · Clarified
      butter · Clotted cream · Clotted cream scone · Comté · Cottage cheese · Cottage cheese with peaches ·
      Cottage pie · Cream cheese · Cream of tomato soup · Creamy mushroom soup · Crema agria · Crema batida ·
      Crema chantilly · Crema de elote · Crema de leche · Crema fresca · Crema inglesa · Crema láctea · Crema
      para batir · Crema pastelera · Crema ácida · Crepes · Croissant · Croque monsieur · Croquetas · Cruasán
      · Crème brûlée · Crème fraîche · Cuajada con miel · Curds and whey · Custard · Dairy · Dairy solids ·
      Derivados lácteos · Double cream · Edam · Enchiladas suizas · Ensalada caprese · Ensalada César ·
      Ensalada de rulo de cabra · Espagueti cremoso · Espinacas a la crema · Eton mess · Feta · Fetuccini
      Alfredo · Flan · Flan casero · Flat white · Fondue de queso · Fontina · Fromage frais · Frozen yogurt ·
      Gelato · Ghee · Goat’s milk · Gouda · Grasa butírica · Grasa butírica anhidra · Grasa de leche · Grasa
      láctea · Grasa láctea anhidra · Greek yogurt · Grilled cheese · H4511 · H4512 · Havarti · Helado ·
      Helado de dulce de leche · Helado de vainilla · Hidrolizado de caseína · Hollandaise sauce · Hot
      chocolate with milk · Ice cream · Idiazábal · Irish cream · Irish cream liqueur · Jocoque · Kefir ·
      Kéfir · Labneh · Lactalbumin · Lactitol E966 · Lactoferrin · Lactoferrina · Lactoglobulin · Lactosa ·
      Lactose-free milk · Lactosuero en polvo · Lasagne · Latte · Latte macchiato · Leche asada · Leche
      condensada · Leche cortada · Leche cultivada · Leche de búfala · Leche de cabra · Leche de oveja ·
      Leche de vaca · Leche descremada · Leche deslactosada · Leche en polvo · Leche entera · Leche evaporada
      · Leche frita · Leche malteada · Leche merengada · Lemon cheesecake · Loaded nachos · Mac and cheese ·
      Macarrones con queso · Malteada · Malted milk · Manchego · Manjar blanco · Manteca · Mantequilla ·
      Mascarpone · Mashed potato with butter · Media crema · Merengada · Milk · Milk chocolate · Milk
      derivatives · Milk powder · Milkfat · Milkshake · Monterey Jack · Moussaka · Mozzarella · Muzzarella ·
      Nata · Natillas · Nocilla · Nutella · Pan de queso · Pandebono · Panqueques · Panqueques con dulce de
      leche · Papa a la huancaína · Papas a la huancaína · Papas con queso · Parmesan · Parmesano · Pastel de
      queso · Pastel de tres leches · Patatas gratinadas · Pecorino · Permeado de suero · Pesto alla genovese
      · Petit suisse · Pizza · Pizza cuatro estaciones · Pizza margarita · Pollo a la crema · Pollo a la
      huancaína · Potatoes au gratin · Producto lácteo · Proteína de suero · Proteínas de la leche ·
      Proteínas del suero · Provoleta · Provolone · Puré de patatas con mantequilla · Puré Parmentier ·
      Quesadilla · Quesillo · Quesito · Queso cottage · Queso crema · Queso de cabra · Queso de cabra con
      miel · Queso fresco batido · Queso panela · Raita · Reblochon · Requesón · Revuelto con queso · Ricota
      · Ricotta pancakes · Roquefort · Salmon with creamy dill sauce · Salsa alfredo · Salsa Alfredo · Salsa
      bechamel · Salsa blanca · Salsa cuatro quesos · Salsa de queso azul · Salsa de yogur y pepino · Salsa
      roquefort · Scamorza · Single cream · Skimmed milk powder · Skimmed milk solids · Skyr · Sodium
      caseinate · Sopa de queso · Sour cream and chive crisps · Soured cream · Spanakopita · Spinach and
      ricotta cannelloni · Stilton · Strawberry trifle · Stroganoff · Suero de leche · Suero de leche
      desmineralizado · Suero de leche en polvo · Suero de mantequilla · Suero hidrolizado · Suero lácteo ·
      Suero láctico · Sueros lácteos · Sweet whey · Sándwich caprese · Sólidos de leche · Sólidos lácteos ·
      Sólidos lácteos no grasos · Taleggio · Tarta de manzana con crema · Tarta de queso · Tarta de queso
      vasca · Tarta de tres chocolates · Tarta sin azúcar de queso · Tequeños · Torta del Casar · Tortellini
      de ricotta · Tres leches · Tzatziki · Vanilla latte · Volteado de piña con helado · Waffles · Welsh
      rarebit · Wensleydale · Whey · Whey protein concentrate · Whey protein isolate · Whipped cream ·
      Whipping cream · White sauce · Yoghurt · Yogur bebible de durazno · Yogur griego · Yogurt batido ·
      Yogurt griego con granola · Jericalla · Afuega'l pitu · Peralzola · Majorero · Mahón · Zamorano ·
      Roncal · Garrotxa · Payoyo · La Vaca que ríe · Lancashire · Cornish Yarg · American singles · Chantipak
      · Batida de mamey · Morir soñando · Batida de lechosa · Lactosérum · Simplesse · Recaldent · Chhaas ·
      Rasgulla · Saganaki · Caramel Freddo · M&M's · Cri-cri · Rice Krispies squares · Ambrosía · Postre
      Vigilante · Conejo gales · Rumbledethumps · Root beer float · Mantecado de vainilla`,
    free: `
      Aceite de coco virgen · Aceite de palma · Almond butter · Almond butter toast · Almond milk · Arroz al
      vapor · Arroz con pollo · Batido de agua con fruta · Bean curd · Bebida de almendras · Bebida de avena
      · Black coffee · Butter beans · Café americano · Café solo · Calcium lactate · Caldo de pollo ·
      Capuchino con leche de almendras · Cardo mariano · Cashew butter · Chocolate negro 90% · Chocolate
      negro sin leche · Cocoa butter · Cocoa powder · Coconut cream · Coconut ice cream vegan · Coconut
      yogurt · Cream of tartar · Creamy peanut butter · Crema corporal de coco · Crema de almendras · Crema
      de arroz · Crema de avellanas · Crema de cacahuate · Crema de maní · Crema hidratante · Crema solar ·
      Cremor tártaro · Dark chocolate 85% · Edamame · Emulsionante lecitina de girasol · Ensalada de frutas ·
      Fermentos vegetales · Fruit salad · Gelatina de fresa · Guacamole · Guacamole casero · Hand cream ·
      Helado sin lácteos · Helado vegano · Hemp milk · Horchata valenciana · Hummus · Lactato de calcio ·
      Lactato sódico · Lactic acid · Latte con leche de avena · Leche corporal · Leche de almendra sin azúcar
      · Leche de almendras · Leche de alpiste · Leche de anacardos · Leche de arroz · Leche de avellanas ·
      Leche de avena · Leche de avena barista · Leche de coco · Leche de quinoa · Leche de soya · Leche de
      tigre · Leche limpiadora facial · Leche vegetal · Lechuga · Macadamia milk · Manteca de cacahuate ·
      Manteca de cacao · Manteca de karité · Manteca vegetal · Mantequilla de almendras · Mantequilla de
      anacardo · Mantequilla de cacao · Mantequilla de karité · Mantequilla de maní · Mantequilla vegana ·
      Margarina 100% vegetal · Margarina vegetal sin leche · Nata de coco · Nopales · Nopales asados · Nut
      butter · Oat milk latte · Oatmilk · Pan de centeno · Pan de pita · Pan sin leche · Pea milk · Peanut
      butter · Peanut butter crunchy · Peanut butter jelly sandwich · Plant-based cheese · Plant-based milk ·
      Pollo al ajillo · Pollo con almendras · Queso vegano · Rice milk · Salsa barbacoa · Shaving cream ·
      Shea butter · Sopa de lentejas · Sorbete de frambuesa · Sorbete de limón · Sorbete de mango · Soy latte
      · Soy milk · Soya milk · Soya yoghurt strawberry · Tofu · Tofu con verduras · Tofu cream cheese vegan ·
      Tortilla chips and salsa · Vegan butter · Vegan cheese · Vegan mac and cheese · Vegan yogurt · Yogur de
      soja · Ácido láctico E270 · Frijoles mantequilla`,
  },
  nuts: {
    contains: `
      Acajú · Aceite de cacahuete refinado · Aceite de maní · Ajoblanco · Ají de gallina · Ají de gallina con
      nueces · Alfóncigos · Almendra · Almendrados · Almendras garrapiñadas · Almond · Almond flour · Almond
      milk latte · Almonds · Amaretti biscuits · Anacardium occidentale · Anacardo · Anacardos · Arachis
      hypogaea · Avellana · Bakewell slice · Bakewell tart · Baklava · Baklava con miel · Banana walnut bread
      · Barra de cacahuate · Barritas de almendra y miel · Battenberg cake · Bertholletia excelsa · Brazil
      nut · Brazil nuts · Brownie con nueces · Cacahuates · Cacahuates garapiñados · Cacahuetes · Cantuccini
      · Carapulcra · Carquiñoles · Carquinyoles · Carya illinoinensis · Cashew butter · Cashew chicken ·
      Cashew nuts · Cashews · Castaña de cajú · Castaña de Pará · Castañas de Brasil · Castañas de cajú ·
      Castañas de Pará · Cereal con almendras · Chicken korma · Chicken satay skewers · Chiles en nogada ·
      Chocolate con almendras · Chocolate con avellanas enteras · Cobnuts · Cookie de pistacho · Cookies con
      nueces de macadamia · Coquitos de Brasil · Corylus avellana · Crema de avellana con cacao · Crema de
      avellanas · Crema de cacahuate · Crema de cacahuete · Encacahuatado · Enmoladas · Ensalada con nueces y
      pera · Ensalada de espinaca con nuez · Ensalada de rúcula con nueces · Ensalada Waldorf · Filberts ·
      Flaked almonds · Florentines · Franchipán · Frutos con cáscara · Frutos de cáscara · Frutos secos ·
      Gado gado · Garrapiñadas · Gianduja · Granillo de almendra · Groundnut oil · Harina de almendra ·
      Hazelnut · Hazelnut latte · Hazelnuts · Helado de nuez · Helado de pistacho · Helado sin azúcar de
      avellana · Hickory nuts · Honey roasted cashews · Juglans regia · Kung pao chicken · Leche de almendras
      · Linzer torte · Macadamia · Macadamia ternifolia · Macarons · Macarons de frambuesa · Mantequilla de
      cacahuete · Mantequilla de maní · Maní · Maní con chocolate · Maní confitado · Maní japonés · Maní
      tostado · Maníes · Massaman curry · Mazapanes · Mazapán · Mixed nuts · Mixed nuts and raisins · Mole
      poblano con pollo · Muhammara · Nougat · Nougat bar · Nueces de Brasil · Nueces de la India · Nueces de
      macadamia · Nueces del Amazonas · Nueces pecanas · Nuez · Nuez de Castilla · Nuez de marañón · Nuez de
      nogal · Nut butter · Nut roast · Nuts · Pacana · Pad thai · Palanqueta · Pan de pasas y nueces · Pan de
      pistacho · Pan sin gluten de nueces · Panellets · Pasta de avellana 13% · Peanut · Peanut brittle ·
      Peanut butter · Peanut butter cups · Peanut flour · Peanuts · Pecan · Pecan nuts · Pecan pie · Pecana ·
      Pecanas · Pecans · Pecán · Pesto · Pignoli · Pignolia · Pili nuts · Pine nut · Pine nuts · Pipián ·
      Pistache · Pistachio · Pistachio baklava · Pistachos · Pistacia vera · Pollo al curry con anacardos ·
      Pollo almendrado · Pollo con marañón · Pollo en mole · Pollo en pipián · Pollo en salsa de cacahuate ·
      Pollo encacahuatado · Pollo satay · Polvorones de almendra · Praline · Praline ice cream · Pralines de
      avellana · Praliné · Roasted salted almonds · Romesco · Salsa de cacahuate con chile · Salsa macha ·
      Salsa romesco · Salsa satay · Satay · Simnel cake · Tarta de almendras · Tarta de avellanas · Tarta de
      Santiago · Tejas de pecanas · Thai peanut noodles · Torta de nuez · Trail mix · Turrón de Jijona ·
      Turrón de maní · Turrón sin azúcar de almendra · Waldorf salad · Walnut · Walnuts · Cajuil · Cajuiles ·
      Semilla de cajuil · Pajuil · Alcayoiba · Cayú · Cacahué · Cacahuey · Manises · Panchitos · Kikos y
      panchitos · Gevuina · Almendrucos · Almendruco · Allozas · Pine kernels · Alfónsigo · Persipan ·
      Amarguillos · Soplillos · Alajú · Alfajor de Medina · Pan de Cádiz · Glorias de Linares · Sal prieta ·
      Viche de pescado · Sublime · Buckeyes candy · Nuececitas`,
    free: `
      Aceite de coco · Aceite de girasol · Aceite de oliva · Aroma de vainilla · Avena · Butternut ravioli ·
      Butternut squash soup · Carne picada · Castañuelas · Chestnut mushrooms · Chimichurri ·
      Chips de plátano · Chufa · Coco rallado · Coconut · Coconut macaroon mix · Coconut macaroons ·
      Coconut milk · Coconut rice · Coconut water · Coconut yoghurt · Crunchy chickpeas · Donut glaseado ·
      Doughnut glazed · Edamame · Garbanzos · Ginger nut biscuits · Ginger nuts · Granola sin frutos secos ·
      Grape-Nuts · Guacamole · Horchata de arroz · Horchata de chufa · Jamón de bellota · Leche de arroz ·
      Leche de coco · Leche de coco light · Levadura nutricional · Mace · Mandioca · Manioc ·
      Manitas de cerdo · Manitoba flour · Mantecadas de vainilla · Manzana · Manzanilla · Maíz tostado ·
      Mermelada de albaricoque · Mole de olla · Mollete · Molletes · Mostaza · Nuez de ternera ·
      Nuez moscada · Nuez moscada molida · Nut free chocolate · Nut-free brownie · Nut-free granola · Nutmeg ·
      Nutmeg ground · Palmito · Pan de coco · Pepitas de calabaza tostadas · Pescado · Pipas con sal ·
      Pipas de calabaza · Pistou · Pollo cajún · Pumpkin seed mix · Pumpkin seeds · Queso manchego ·
      Semillas de amapola · Semillas de chía · Semillas de girasol · Sin frutos de cáscara · Soy nuts ·
      Sunflower seeds · Sésamo · Tiger nuts · Tigernuts · Water chestnut · Water chestnuts`,
  },
  shellfish: {
    contains: `
      Abalone · Abulón · Aceite de krill · Aguachile · Almeja · Almejas · Arroz caldoso con almejas · Arroz
      con camarones · Arroz con conchas negras · Arroz con mariscos · Arroz del senyoret · Arroz meloso con
      bogavante · Arroz negro · Belacan · Berberechos · Bogavante · Bogavantes · Brocheta de langostinos ·
      Bígaros · Calamares en su tinta · Calamari · Caldo de camarón · Caldo de marisco concentrado · Callos
      de hacha · Camarones · Camarones al ajillo · Camarones al coco · Camarones empanizados · Camarón seco ·
      Cangrejo · Cangrejos de río · Carabineros · Caracoles · Cazuela de mariscos · Cañaíllas · Centollo ·
      Ceviche de camarón · Chipi chipi · Chipirones · Chirlas · Choco frito · Chocos · Cholgas · Chopitos ·
      Choros a la chalaca · Chupe de camarones · Chupe de jaiba · Cigalas · Clam juice · Clamato · Cockles ·
      Coconut prawns · Coctel de camarones · Conch · Conchas de abanico · Conchas negras · Coquinas · Crab
      cakes · Crab sandwich · Crabmeat · Crawdads · Crayfish · Crema de cangrejo · Croquetas de centollo ·
      Crustáceos · Cuttlefish · Cóctel de camarones · Cóctel de mariscos · Empanada de berberechos · Empanada
      de camarón y queso · Ensalada de cangrejo · Erizo de mar · Escargots · Extracto de almeja · Fideuá ·
      Frutos de mar · Frutti di mare · Gamba · Gambas · Gambas al ajillo · Gambones · Gambón · Glucosamina ·
      Glucosamine · Goose barnacles · Grilled squid with lemon · Guacucos · Jaiba · Jalea mixta · Kanikama ·
      King prawn linguine · King prawns · Krill oil · Langosta · Langostino · Langoustines · Lapas a la
      plancha · Limpets · Linguine alle vongole · Lobster · Lobster bisque · Machas a la parmesana · Marisco
      · Mejillones · Mejillones tigre · Mejillón · Molluscs · Mollusks · Moluscos · Moules-frites · Mussels ·
      Mussels marinara · Navajas · Nécoras · Octopus · Opihi · Ostiones · Ostiones gratinados · Ostra ·
      Ostras · Oysters · Paella marinera · Paella mixta · Palitos de cangrejo · Pan de gambas · Parrillada de
      mariscos · Pata de mula · Pepitonas · Percebes · Piangua · Piure · Polvo de camarón · Pota · Prawn
      tikka masala · Prawns · Pulpo · Pulpo a feira · Pulpo a la brasa · Pulpo a la gallega · Puntillitas ·
      Quahog · Quisquillas · Razor clams · Salpicón de marisco · Scallops · Scampi · Seafood · Seafood
      chowder · Seafood paella · Sepia a la plancha · Shrimp · Shrimp paste · Shrimp po' boy · Shrimps ·
      Snails · Sopa de almejas · Sopa de caracol · Sopa de mariscos · Spaghetti con gambas · Squid · Surf and
      turf · Surimi · Tacos de camarón · Takoyaki · Tallarines con almejas · Tom yum de langostinos · Tom yum
      goong · Tomalley · Tortillitas de camarones · Txangurro · Vuelve a la vida · Winkles · Wonton soup with
      shrimp · XO sauce · Zarzuela de pescado y marisco · Lambí · Acociles · Pechinas · Mojojones · Mojojón ·
      Chacalines · Chacales de río · Cucarachas de mar · Santiaguiños · Cigarras de mar · Alistados ·
      Andarica · Buey de Francia · Bocas de la Isla · Cocolía · Cocolías · Polbo á feira · Lulas · Luras ·
      Jibiones · Jibión · Cargols a la llauna · Tegogolos · Lambíes · Lambí guisado · Botuto · Ensalada de
      botuto · Cambute · Vaquita de mar · Huepo · Tacas · Pulmay · Camarofongo · Mudbugs · Cherrystones ·
      Queenies · Paua · Kroepoek`,
    free: `
      Algas · Algas nori · Arroz con pollo · Atún · Beef ramen · Boquerones fritos · Calamares veganos ·
      Camarones veganos · Chicharrón de pescado · Chicken gumbo z'herbes vegan · Chicken wings · Chile macha
      · Choco flan · Choco Krispies · Chocolate · Chocolate con churros · Cocido de garbanzos · Concha de
      chocolate · Concha dulce · Conchiglie · Cornish hen · Crab apple jelly · Escalopa de ternera · Escalope
      · Extracto de levadura · Filete de tilapia · Fish fingers · Galletas · Gambas veganas · Hongo ostra ·
      Hongos ostra · Hongos ostra salteados · King oyster mushrooms · Lenguado a la plancha · Lubina a la sal
      · Machaca · Merluza · Mushroom stroganoff · Nori · Oyster mushroom · Paella de pollo · Paella de
      verduras · Paella de verduras de temporada · Patatas · Pescado blanco · Pollo · Pollo a la parrilla ·
      Pulpa de cerdo · Pulpa de tomate · Salmon fillet · Salmón ahumado · Salsa macha · Scalloped potatoes ·
      Seaweed salad · Shellfish free · Shellfish-free broth · Sin marisco · Sopa de pescado sin marisco ·
      Sopa de pollo · Tacos de pescado · Trucha con jamón · Vegan prawns · Vegan scallops · Oyster plant`,
  },
  eggs: {
    contains: `
      Advocaat · Aioli · Albumen · Albumin · Albúmina · Albúmina de huevo · Alioli · Angel food cake · Arroz
      a la cubana · Arroz chaufa · Arroz con huevo · Arroz tres delicias · Bibimbap · Bizcocho · Bizcocho de
      yogur · Bizcochuelo · Bocadillo de tortilla · Brazo de gitano · Breakfast burrito with egg · Brioche ·
      Brownie · Béarnaise · Caesar dressing · Caesar salad · Cake · Calamares a la romana · Carbonara ·
      Challah · Champiñones con huevo frito · Changua · Chicken Caesar wrap · Chicken mayo sandwich · Chiles
      rellenos capeados · Chocolate mousse · Chocolate mousse cake · Choux pastry · Churros rellenos de crema
      pastelera · Clara de huevo · Clara de huevo en polvo · Claras · Claras pasteurizadas · Club sandwich ·
      Cobb salad · Crema catalana · Crema pastelera · Crepes · Croissant con huevo · Crème brûlée · Crème
      caramel · Cupcakes · Custard · Deviled eggs · Dried egg · E-1105 · E1105 · Egg drop soup · Egg lecithin
      · Egg mayo bagel · Egg noodles with beef · Egg powder · Egg wash · Egg white · Egg yolk · Egg yolk
      solids · Eggs · Eggs Florentine · Ensalada César · Ensalada niçoise · Ensalada rusa · Ensaladilla ·
      Ensaladilla rusa · Espaguetis a la carbonara · Flan · French toast · Fried egg sandwich · Frittata ·
      Glasa real · Gofres · Huevina · Huevo · Huevo duro · Huevo entero · Huevos · Huevos al plato · Huevos
      benedictinos · Huevos de codorniz · Huevos pericos · Huevos rancheros · Huevos revueltos · Huevos rotos
      · Kedgeree · Key lime pie · Ladyfingers · Leche asada · Lecitina de huevo · Lecitina de huevo E322 ·
      Lemon curd · Lemon curd tart · Lemon meringue tart · Liquid egg · Lisozima · Lisozima de huevo E1105 ·
      Livetin · Lysozyme · Mahonesa · Mayo · Mayonesa · Mayonesa casera · Mayonesa de chipotle · Mayonnaise ·
      Merengue · Meringue · Milanesa · Milanesa a caballo · Muffin · Natillas · Natillas caseras · Niçoise
      salad · Okonomiyaki · Omelette · Ovalbumin · Ovoglobulin · Ovomucin · Ovomucoid · Ovoproductos ·
      Ovotransferrina · Ovovitellin · Pan de huevo · Pan de Pascua · Pancakes · Panettone · Panqueques ·
      Panqueques americanos · Papa rellena · Papas mayo · Pasta al huevo · Pasta carbonara · Pasta choux ·
      Pastel de chocolate · Pastel de tres leches · Patatas alioli · Patatas con alioli · Pavlova de frutos
      rojos · Pincho de tortilla · Pionono · Pisco sour · Ponqué · Queque · Quiche · Quiche de espinacas ·
      Quiche lorraine · Revuelto de gambas · Revuelto de gulas · Revuelto de setas · Rompope · Rémoulade ·
      Sabayón · Salsa bearnesa · Salsa golf · Salsa holandesa · Salsa tártara · Scotch egg · Scrambled eggs ·
      Shakshuka · Spanish omelette · Sponge fingers · Suflé · Suflé de queso · Suspiro a la limeña · Suspiro
      limeño · Sándwich club · Sándwich de ensaladilla · Tallarines al huevo · Tamagoyaki · Tarta de merengue
      · Tartar sauce · Tartare sauce · Thousand Island dressing · Tiramisú · Tiramisú casero · Torrijas ·
      Tortilla de betanzos · Tortilla de calabacín · Tortilla de claras · Tortilla de espinacas · Tortilla de
      papas · Tortilla de patata · Tortilla de patatas con cebolla · Tortilla francesa · Tortilla paisana ·
      Tortillas de patata · Tres leches · Vitelina · Whole egg powder · Yema líquida pasteurizada · Yemas ·
      Yorkshire pudding · Éclair · Tacu tacu montado · Papardelle · Pastéis de Belém · Espumillas · Brazo
      gitano · Macaroni salad · Escalopa · Ponche segoviano`,
    free: `
      Almidón · Apple juice · Arepa · Arepa de maíz · Arroz blanco · Arroz blanco con verduras ·
      Arroz con leche · Arroz frito vegano · Avena con fruta · Berenjena · Berenjena asada ·
      Berenjenas fritas con miel · Bizcocho vegano · Brownie vegano · Carne asada · Cerveza clara ·
      Cervezas claras · Chocolate eggs · Corn tortilla · Corn tortillas · Custard apple · Egg free pasta ·
      Egg-free cake · Eggless mayonnaise · Eggplant · Eggplants · Ensalada verde · Espárragos trigueros ·
      Flour tortilla wraps · Flour tortillas · Gazpacho · Gazpacho andaluz · Huevo vegano ·
      Huevos de Pascua de chocolate · Hummus · Lactoalbúmina · Lechuga romana · Lecitina de girasol ·
      Lentejas con verduras · Maicena · Mayonesa sin huevo · No eggs · Pan de pueblo ·
      Pan tostado con aguacate · Papas fritas · Pasta sin huevo · Patatas fritas · Porridge with berries ·
      Ragú · Rice pudding · Salsa criolla · Scrambled tofu · Semillas de lino molidas · Sin huevos ·
      Spaghetti pomodoro · Tofu revuelto con verduras · Tofu scramble · Tortilla de maíz · Tortilla de nopal ·
      Tortilla de trigo · Tortilla vegana · Tortillas de harina · Tortillas de maíz · Tortillas de maíz azul ·
      Tortitas de arroz · Vegan mayonnaise · Vegan pancakes · Yemas de espárrago · Yogur natural`,
  },
  pork: {
    contains: `
      Andouille · Arroz con costillas · Baby back ribs · Back bacon · Bacon · Bacon mac and cheese · Bacón ·
      Bandeja paisa · BBQ ribs · Beef & chorizo chilli · Beicon · Black pudding · BLT sandwich · Bocadillo de
      jamón serrano · Bondiola · Botillo · Bratwurst · Butifarra · Butifarra con judías · Cachopo · Callos a
      la madrileña · Callos con chorizo · Capicola · Carbonara · Carne de cerdo · Carne de cerdo separada
      mecánicamente · Carne de puerco · Carnitas · Carnitas tacos · Carrillada ibérica al vino · Chancho ·
      Chancho al palo · Char siu · Chicharrones en salsa verde · Chicharrón · Chicharrón prensado · Chicken &
      sausage casserole · Chistorra · Chorizo · Chorizo a la sidra · Chuletas de cerdo · Chuletas de cerdo
      ahumadas · Club sandwich · Cobb salad · Cochinillo asado · Cochinita pibil · Cochino · Cochino frito ·
      Cocido madrileño · Coppa · Cordon bleu · Cortezas de cerdo · Costillas a la barbacoa · Costillas de
      cerdo · Cotechino · Croque monsieur · Croquetas de jamón · Cueritos · Culatello · Cumberland sausage ·
      Empanada de lomo · Ensaimada · Espaguetis carbonara · Fabada · Fabada asturiana · Flamenquín ·
      Frankfurter · Frankfurters · Fuet · Full English breakfast · Gammon with pineapple · Gelatina de cerdo
      · Gelatina porcina · Gominolas de fresa · Grasa de cerdo ibérico · Guanciale · Ham · Ham and cheese
      toastie · Ham hock terrine · Head cheese · Hog roast · Hot dog · Hot dog completo · Huevos con tocino ·
      Huevos rotos con jamón · Jamón cocido · Jamón con melón · Jamón de bellota · Jamón dulce · Jamón
      ibérico · Jamón serrano · Jamón york · Judías con jamón · Katsudon · Lacón con grelos · Lard · Lechona
      · Lechón asado · Lentejas con chorizo y morcilla · Lentejas estofadas con chorizo · Lomo de cerdo en
      salsa · Lomo embuchado · Lomo ibérico · Longaniza · Longaniza a la brasa · Macarrones con chorizo ·
      Manitas de cerdo · Manteca de cerdo · Marrano · Marshmallows · Montado de pringá · Morcilla de Burgos ·
      Moronga · Mortadela con aceitunas · Nduja · Oreja a la gallega · Paleta ibérica · Pan con chicharrón ·
      Pan de jamón · Panceta · Pasta all'amatriciana · Patatas a la riojana · Patatas con chorizo · Pea and
      ham soup · Pepperoni · Pernil al horno · Pernil de cerdo · Pigs in blankets · Pizza barbacoa con bacon
      · Pizza cuatro estaciones con jamón · Pizza de pepperoni · Pizza hawaiana · Pluma ibérica · Porcine
      gelatine · Pork belly · Pork crackling · Pork gelatine · Pork rinds · Pork sausages · Pork scratchings
      · Pozole de puerco · Presa ibérica · Prietas · Prosciutto · Proteína porcina · Pulled pork bun · Pulled
      pork nachos · Pulled pork with kosher salt · Queso de cerdo · Queso de puerco · Quiche Lorraine ·
      Salame · Salami · Salami picante · Salchicha · Salchichas · Salchichas de Frankfurt · Salchichón · San
      Jacobo · Sausage · Sausage and mash · Sausage roll · Saveloy · Scotch egg · Secreto ibérico · Smoked
      bacon crisps · Solomillo de cerdo · Soppressata · Speck · Streaky bacon · Suckling pig · Sándwich
      cubano · Sándwich mixto · Tacos al pastor · Tacos de carnitas · Tamales oaxaqueños · Tocineta · Tocino
      ahumado en cubos · Tonkatsu · Tonkotsu ramen · Torreznos · Torta ahogada · Trotters · Turkey & ham pie
      · Vienesas · Wurst with sauerkraut · ’Nduja · Prieta · Carolina barbecue · Caja china · Macho asado ·
      Cabeza de lomo · Magra con tomate · Castañuelas ibéricas · Sangre encebollada · Rellena · Relleno
      huachano · Jamonilla · Diablitos · Diablitos Underwood · Carne de diablito · Milcao · Carapulcra ·
      Frijoles maneados · Taco árabe · Pasteles de masa · Cuajito · Gandinga · Olive loaf · Bath chaps ·
      Caldo verde · Judías con oreja · Chóped · Choricillo · Puerca encebollada · Pigs' feet`,
    free: `
      Agar-agar · Albóndigas de pollo · Albóndigas de ternera · Albóndigas de ternera en salsa ·
      Bacon de pavo · Beef bacon · Beef burger · Beef gelatin · Beef hot dogs · Beef jerky · Beef lasagne ·
      Beef pepperoni · Beef salami · Beef sausages · Bife de chorizo · Bresaola · Carne de res guisada ·
      Cecina de vaca · Champiñones · Chicharrón de calamar · Chicharrón de pollo · Chicken frankfurters ·
      Chicken sausages · Chile serrano · Chistorra de pavo · Chorizo de pavo · Chorizo de soya ·
      Chorizo de ternera ·
      Chorizo vegano · Chuletón de buey · Cordero · Costillas de cordero · Costillas de res ·
      Fiambre de pavo · Fish gelatine · Gelatina bovina · Gelatina de pescado · Gelatina de vacuno ·
      Grasa de palma · Halal gelatine · Hamachi · Hamburguesa de pavo · Hamburguesa de pollo ·
      Hamburguesa de ternera · Jamón cocido de pavo · Jamón de pavo · Kebab de cordero · Kosher gelatin ·
      Lamb kofta · Lamb sausages · Lamb shank · Lechosa · Lomo saltado · Manteca de cacahuete · Manteca de karité ·
      Manteca de maní · Manteca vegetal · Morcilla vegana · Mortadela de pavo · Mortadela halal · Pavo · Pavo asado ·
      Pechuga de pavo en lonchas · Pinchos de pollo · Plant-based bacon · Pollo asado · Pollo asado al limón ·
      Pollo asado con patatas · Pollo con chorizo de soya · Porcini mushrooms · Pork free ·
      Pork-free gelatine · Salami de pavo · Salami de ternera · Salchicha de pavo · Salchicha vegana ·
      Salchichas de cordero · Salchichas de pavo ahumadas · Salchichas de pollo · Salchichas de ternera ·
      Salchichas de tofu · Salchichas veganas · Setas porcini · Short ribs · Sin cerdo · Ternera ·
      Ternera asada ·
      Tocino de cielo · Tocino de pavo · Turkey bacon · Turkey burger · Turkey pepperoni · Turkey rashers ·
      Turkey sausage · Vegan bacon · Vegan chorizo · Vegan ham · Vegan sausages · Vegetarian sausages`,
  },
  fish: {
    contains: `
      Abadejo · Acedías · Aceite de hígado de bacalao · Aceite de pescado (omega 3) · Alaska pollock · Anchoa
      · Anchoas del Cantábrico · Anchoas en aceite · Anchovies · Anchovy · Anchovy extract · Anchovy paste ·
      Anchovy pizza · Anguila · Angulas · Arctic char · Arenque · Arroz con atún · Atún · Atún claro · Atún
      en aceite · Atún rojo · Bacaladilla · Bacalao a la vizcaína · Bacalao al pil pil · Bacalao con tomate ·
      Bacalao desalado · Bagre frito · Barracuda · Barramundi · Basa · Bass · Besugo · Black cod · Bloater ·
      Bonito a la plancha · Bonito del norte · Bonito flakes · Boquerones · Boquerones en vinagre · Boquerón
      · Bottarga · Brandada · Brandada de bacalao · Bream · Breca · Brill · Brótola · Bullabesa · Caballa ·
      Cabracho · Cabrilla · Cachama · Caldillo de congrio · Caldo de pescado · Carpa · Caviar · Caviar de
      beluga · Cazón · Cazón en adobo · Cebiche · Ceviche · Ceviche mixto · Ceviche peruano · Charales ·
      Cherne · Chita frita · Cod in parsley sauce · Cod liver oil · Cojinova · Colágeno marino · Corvina ·
      Croquetas de bacalao · Cullen skink · Curvina · Dashi · Dorada a la sal · Eel · Eel, salt, smoke ·
      Eglefino · Empanada gallega de atún · Empanadillas de atún · Ensalada César con anchoas · Ensalada de
      bonito · Ensalada de salmón · Ensalada de ventresca · Ensalada niçoise · Escabeche de caballa ·
      Escalivada con anchoas · Esmedregal · Espeto de sardinas · Esturión · Extracto de anchoa · Fish and
      chips · Fish cakes · Fish fingers · Fish gelatine · Fish oil · Fish pie · Fish roe · Fish sauce · Fish
      sticks · Fish stock · Fish tacos · Fishcakes · Fishes · Fletán · Fletán, agua · Fumet · Garum ·
      Gelatina de pescado · Gravlax · Grilled sea bass · Grouper · Gurnard · Halibut · Hamachi · Harina de
      pescado · Herring · Hoki · Huachinango · Huevas de mújol · Ictiocola · Ikura · Isinglass · Jurel ·
      Katsuobushi · Kedgeree · Kingfish · Kingklip · Kippers · Lamprea · Lebranche · Lemon sole · Ling ·
      Lomos de merluza congelados · Lox · Lox and cream cheese bagel · Lubina · Mahi mahi · Marine collagen ·
      Marlin ahumado · Marlín · Marmitako · Marrajo · Maruca · Masago · Merluza · Merluza en salsa verde ·
      Milkfish · Mojarra frita · Monkfish · Mújol · Nigiri de salmón · Nuoc mam · Orange roughy · Pad thai ·
      Palometa · Pangasius · Pargo · Pasta puttanesca · Pejerrey · Pejerrey arrebozado · Perca · Perca (Lates
      niloticus), agua, sal · Pescadilla · Pescadito frito · Pescado blanco · Pescado frito · Pescaíto frito
      · Pez espada · Pez limón · Pez mantequilla · Pizza de atún · Platija · Poke bowl de atún · Pollack ·
      Pámpano · Rape · Rape a la marinera · Red snapper · Reineta · Rock salmon · Rockfish · Rodaballo ·
      Rollmops · Róbalo · Sablefish · Saithe · Salade niçoise · Salmon · Salmon en papillote · Salmon roe ·
      Salmonetes · Salmón · Salmón ahumado · Salmón marinado · Salsa Perrins · Salsa Worcestershire ·
      Sancocho de pescado · Sardina · Sardinas · Sardinas a la plancha · Sardine toast · Sardines ·
      Sardinillas · Sashimi · Sea bass · Skipjack · Smelt · Smoked haddock · Smoked haddock chowder · Smoked
      mackerel · Smoked salmon · Snapper · Sopa de pescado · Spaghetti alla puttanesca · Sprats · Striped
      bass · Sudado de corvina · Sudado de pescado · Suquet de peix · Surimi · Sushi variado · Swordfish ·
      Sábalo · Sándwich de atún · Tacos de pescado · Taramasalata · Tartar de salmón · Thai fish cakes ·
      Tiburón · Tilapia · Tilefish · Tiradito · Tobiko · Tollo · Tosta de anchoas y queso · Toyo · Trout ·
      Trout almondine · Trucha · Trucha a la navarra · Tuna · Tuna melt · Tuna pasta salad · Turbot · Unagi ·
      Vitello tonnato · Walleye · White fish · Whiting · Worcestershire sauce · Dorado · Chillo frito ·
      Alacha · Alitán · Bacalá · Berrugate · Bertorella · Chopa · Corbina · Cojinúa · Carite · Catalufa ·
      Curbina · Dentón · Escorpena · Faneca · Fogonero · Gallo San Pedro · Jurela · Llobarro · Maragota ·
      Mielga · Musola · Palometón · Patudo · Raspallón · Rascacio · Salema · Salvelino · Serrano frito ·
      Vieja sancochada · Ayanque · Bilagay · Chancharro · Huaiquil · Jerguilla · Liza · Puye · Sierra ahumada
      · Tomoyo · Vidriola · Fortuno · Arahuana · Carachama · Tucunaré · Zúngaro · Coporo · Curito · Lau lau ·
      Morocoto · Palambra · Pabellón margariteño · Chillo · Colirrubia · Macabí · Sarandeado · Pejelagarto ·
      Totoaba · Verdillo · Moncholo · Tararira · Pollo de mar · Bluefish · Bluegill · Bonefish · Bullhead ·
      Burbot · Chub · Cisco · Crappie · Cusk · Dace · Garfish · Grayling · Haddie · Lingcod · Muskellunge ·
      Parrotfish · Pollan · Pouting · Scup · Steelhead · Tautog · Tench · Weakfish · Weever · Wels · Wolffish
      · Patum Peperium · Maguro · Saba · Escabeche de sierra`,
    free: `
      Aceite de algas · Aceite de linaza · Albahaca · Algas · Algas wakame · Almejas a la marinera · Arroz
      con leche · Arroz con verduras · Balsamic vinegar · Cangrejo relleno · Carne · Carne en escabeche ·
      Carpaccio de ternera · Cebolla dorada · Charred peppers · Chicharrones · Chicharrón de cerdo · Chicken
      goujons · Coddled eggs · Codillo · Codorniz · Col lisa · Crab cakes · Ensalada de garbanzos · Ensalada
      de pulpo · Ensalada de tomate y cebolla · Ensalada griega · Escalivada · Fish free · Fish-free sauce ·
      Gambas · Gambas a la plancha · Gambas al ajillo · Goulash · Harina de maíz · Jamón serrano ·
      Langostinos cocidos · Lentejas doradas · Lingonberry · Manzana dorada · Manzanas reinetas · Mejillones
      · Mejillones al vapor · Mermelada de pera · Mostaza · Papas doradas · Pechuga de pollo · Pechuga
      villaroy · Pescado vegano · Pescuezo de pollo · Pezuñas de cerdo · Pico de gallo · Pimientos · Pollo a
      la naranja · Pollo con cebolla dorada · Pollo dorado · Pollo en escabeche · Pollo frito · Queso rallado
      · Rape seed oil · Rapeseed oil · Raw carrots · Rayadura de limón · Roe deer stew · Salmón vegano ·
      Salsa barbacoa · Sardo cheese · Sin pescado · Sopa de verduras · Tomate rallado · Tortilla dorada ·
      Truchas de batata · Un día bonito · Vegan fish fingers · Vegan smoked salmon · Vegan tuna · Vegetable
      paella · Vinagreta · Wakame · Zanahoria rallada · Fish kettle`,
  },
  soy: {
    contains: `
      Aceite de soya · Aceite vegetal de soja · Arroz chaufa · Arroz chaufa de pollo ·
      Bebida de soja sabor vainilla · Black bean sauce · Carne de soya · Doenjang · Edamame beans ·
      Edamame con sal · Edamames · Emulgente: lecitina de soja · Emulsionante: lecitina de soya ·
      Frijol de soya · Gochujang · Habas de soja · Hamburguesa de soja texturizada · Hamburguesa de tofu ·
      Harina de soya · Kecap manis · Kikkoman soy sauce · Kung pao chicken · Leche de soja ·
      Leche de soja con calcio · Leche de soya · Lecithin (soya) · Lecitina de soja · Lomo saltado · Miso ·
      Miso ramen · Natto · Nattō · Okara · Pollo agridulce con salsa de soja · Pollo con salsa de soja ·
      Ponzu · Proteína aislada de soja · Proteína de soja · Proteína de soya ·
      Proteína vegetal texturizada de soja · Salmón con salsa teriyaki · Salmón teriyaki · Salsa china ·
      Salsa hoisin · Salsa teriyaki · Shoyu · Silken tofu · Sillao · Soia · Sopa miso · Soy · Soy flour ·
      Soy lecithin · Soy milk · Soy milk latte · Soy sauce · Soy yogurt · Soya bean · Soya beans ·
      Soya lecithin · Soya milk · Soya mince · Soya sauce · Soybean oil · Soybeans · Sukiyaki · Tamari ·
      Tempe · Tempeh · Tempeh burger · Teriyaki chicken bowl · Teriyaki sauce · Textured soya ·
      Textured vegetable protein · Tofu · Tofu ahumado · Tofu frito · Tofu marinado · Tofu scramble ·
      Veggie burger de soja · Wok de ternera con salsa de soja · Yakisoba · Yakisoba de pollo · Yogur de soja`,
    free: `
      Aceite de girasol · Altramuces · Alubias blancas · Bebida de avena · Black beans · Chickpea curry ·
      Chickpea tofu · Chocolate sin soja · Coconut milk yogurt · Cuajada · Curd cheese · Frijoles refritos ·
      Garden peas · Green peas · Guisantes · Habas tiernas · Hojaldre · Judías · Judías pintas ·
      Judías verdes · Leche de almendras · Leche de arroz · Leche de avena · Leche de coco ·
      Leche de coco en lata · Lecitina de colza · Lecitina de girasol · Mostaza · No soy · Oat milk ·
      Pea protein · Pollo asado · Proteína de guisante · Proteína de guisante aislada · Salsa verde ·
      Sin soya · Soya-free chocolate · Sunflower lecithin · Sunflower oil · Tamarind · Tamarindo ·
      Tofu de garbanzo`,
  },
  sesame: {
    contains: `
      Aceite de ajonjolí tostado · Ajonjolí · Baba ganoush · Baba ganush · Baba ghanoush ·
      Bagel con semillas de sésamo · Barritas de sésamo y miel · Benne seeds · Benniseed ·
      Crackers with sesame · Ensalada con aderezo de sésamo · Everything bagel · Falafel con salsa tahini ·
      Furikake · Goma dare · Gomashio · Gomasio · Granos de sésamo · Halva · Halvah ·
      Hamburger bun with sesame seeds · Houmous · Hummus · Hummus de garbanzos · Hummus de pimiento · Humus ·
      Jalva · Moutabal · Mutabal · Palitos de pan con sésamo · Pan con ajonjolí · Pan con sésamo ·
      Pasta de sésamo · Pasteli · Semillas de ajonjolí · Semillas de sésamo · Sesame · Sesame chicken ·
      Sesame seed · Sesamol · Sesamum indicum · Shichimi togarashi · Simit · Sushi con sésamo · Sésamo negro ·
      Sésamo tostado · Tahina · Tahine · Tahini · Tahini sauce · Tahini yoghurt · Tehina · Til oil · Zaatar ·
      Za’atar`,
    free: `
      Aceite de lino · Aceite de oliva · Aroma de humo · Chickpeas · Cilantro · Comino · Galletas de avena ·
      Garbanzos cocidos · Goma guar · Goma xantana · Guacamole · Halibut · Halloumi · Pan con tomate ·
      Pan de ajo · Pipas de girasol · Pipas peladas · Pita bread · Poppy seed muffin · Poppy seeds · Quinoa ·
      Seitán · Semillas de chía · Semillas de lino · Semolina · Sesame-free hummus · Sin sésamo ·
      Sunflower seeds · Tahitian vanilla · Tilapia · Vainilla de Tahití · Xanthan gum`,
  },
  mustard: {
    contains: `
      Aceite de mostaza · Brassica nigra · Conejo a la mostaza · Dijon · Dijon vinaigrette · Dijonnaise ·
      French's yellow mustard · Ham with English mustard · Harina de mostaza · Honey mustard · Honey mustard
      dressing · Honey mustard pretzels · Kasundi · Lomo a la mostaza · Mostarda · Mostarda di Cremona ·
      Mostaza · Mostaza a la antigua · Mostaza en grano · Mostaza en polvo · Mostazas · Mustard · Mustard
      flour · Mustard seed · Mustard seeds · Piccalilli · Pretzels with mustard · Remoulade · Rémoulade ·
      Salsa de miel y mostaza · Salsa de mostaza · Salsa de mostaza y miel · Salsa Dijon · Salsa mostaza
      dulce · Salsa remoulade · Semilla de mostaza molida · Semillas de mostaza · Sinapis alba · Vinagreta de
      mostaza · Vinagreta de mostaza y miel · Wholegrain mustard mash · French's yellow`,
    free: `
      Alioli · Azafrán · Brócoli · Canola · Curry leaves · Custard · Custard creams · Horseradish · Ketchup ·
      Mayonesa de ajo · Mayonesa light · Mermelada de higo · Mosto · Mustard-free dressing · Nabo · Pimentón ·
      Pimienta · Rapeseed oil · Rábano · Salsa alioli · Salsa de tomate · Turmeric · Vinagre de manzana`,
  },
  celery: {
    contains: `
      Ants on a log · Apio · Apio con queso crema · Apio en polvo · Apio nabo · Apio rábano · Apio-nabo ·
      Apionabo · Apios · Apium graveolens · Bastones de apio · Batido verde con apio ·
      Bloody Mary with celery salt · Caldo de apio y zanahoria · Caldo de verduras en cubitos · Celeri ·
      Celeriac remoulade · Celery · Celery juice · Celery powder · Celery salt · Celery seed · Celery seeds ·
      Celery soup · Celery sticks with hummus · Crema de apio · Céleri · Dried celery leaf ·
      Ensalada de apio y manzana · Ensalada Waldorf · Extracto de apio · Jugo de apio · Mirepoix · Old Bay ·
      Old Bay seasoning · Semilla de apio · Semillas de apio · Soffritto · Étouffée`,
    free: `
      Acelgas · Cardo · Celery free · Celery-free stock · Col rizada · Colinabo · Crema de calabaza ·
      Ensalada de hinojo y naranja · Ensalada de pepino · Espinacas · Fennel · Fennel salad · Hinojo ·
      Lechuga iceberg · Nabo · Parsnip · Perejil · Perejil deshidratado · Puerro · Rhubarb · Ruibarbo ·
      Rábano · Sin apio · Sofrito de tomate · Zanahorias baby`,
  },
  lupin: {
    contains: `
      Altramuces aliñados · Altramuces en salmuera · Altramuz · Ceviche de chochos · Chochos con tostado ·
      Harina de altramuces · Harina de altramuz · Harina de lupino · Lupin · Lupin flakes · Lupin flour ·
      Lupin flour bread · Lupin protein · Lupine · Lupini · Lupini beans · Lupino · Lupinos · Lupinus
      angustifolius · Lupinus mutabilis · Proteína de altramuz · Tarwi · Tremoços · Entramuzos`,
    free: `
      Alubias rojas · Butter beans · Cacahuetes · Choclo · Chocolate · Edamame · Extracto de lúpulo ·
      Guisantes con jamón · Habas · Harina de coco · Harina de garbanzo · Hops · Jugo de lulo ·
      Lentejas pardinas · Lupin free · Lupin-free flour · Lúpulo · Maíz · Pastel de choclo ·
      Proteína de arroz · Sin altramuces`,
  },
  sulphites: {
    contains: `
      Anhídrido sulfuroso · Balsamic vinegar · Bisulfito sódico · Bœuf bourguignon · Calimocho · Carrilleras
      al vino tinto · Cava brut nature · Champagne brut · Champán · Ciruelas pasas · Conservador E-221 ·
      Contiene sulfitos · Copa de cava · Coq au vin · Disulfito potásico · Disulfito sódico · Dióxido de
      sulfuro · Dried apricots · Dried mango slices · E 224 · E-220 · E-223 · E-228 · E220 · E221 · E222 ·
      E223 · E224 · E225 · E227 · E228 · INS 220 · INS 223 · INS 224 · Jerez · Kalimotxo · Merlot red wine ·
      Metabisulfito · Metabisulfito de potasio · Metabisulfito sódico · Mulled wine · Oporto · Orejones de
      albaricoque · Orejones de melocotón · Pasas sultanas · Peras al vino · Pollo al vino blanco · Potassium
      metabisulfite · Potassium metabisulphite · Prosecco · Red wine · Red wine vinegar · Risotto al vino
      blanco · Rosé wine · Sangría · Sherry · Sidra · Sidra natural · SIN 223 · Sodium metabisulfite · Sodium
      metabisulphite · Sodium sulfite · Solomillo al Pedro Ximénez · Sparkling rosé wine · Sparkling wine ·
      Sulfites · Sulfito sódico · Sulfito ácido de sodio · Sulfur dioxide · Sulphites · Sulphur dioxide ·
      Ternera al vino tinto · Vermouth · Vermut · Vinagre balsámico · Vinagre de Jerez · Vinagre de vino ·
      Vino · Vino blanco · Vino espumoso · Vino tinto · Vino tinto Rioja · White wine · Wine vinegar ·
      Huesillos · Mote con huesillo`,
    free: `
      Agua · Agua con gas · Apple cider vinegar · Bovino · Calcium sulphate · Carne de ovino · Cider vinegar ·
      Cidra · Conservador E-202 · E200 · E211 · E250 · E322 · Fresh apricots · Limonada casera ·
      Magnesium sulfate · Manzana · Miel de romero · No sulphites · Ovino · Porcino · Rice vinegar ·
      Sal marina · Sin sulfitos · Sulfato cálcico · Sulfato de magnesio · Sulphite free · Tomate · Té helado ·
      Vinagre de manzana · Vino sin sulfitos · Zumo de naranja · Zumo de naranja natural · Ácido cítrico E330`,
  },
  pregnancy: {
    contains: `
      Absenta · Aguardiente · Aguardiente antioqueño · Aperol spritz · Atún rojo · Atún rojo a la plancha ·
      Bagel with lox · Baileys · Bebida alcohólica · Beef carpaccio · Beer · Bigeye tuna · Bloody Mary ·
      Bluefin tuna · Boquerones en vinagre · Boquerones marinados en vinagre · Bourbon · Brandy · Caipirinha
      · Caipirinha de maracuyá · Calimocho · Campari · Carpaccio de pulpo · Carpaccio de ternera con
      parmesano · Cava · Cazón · Cazón en adobo · Cerveza · Cerveza artesana IPA · Ceviche · Ceviche de
      corvina · Champagne · Champaña · Champán · Chianti · Chicken liver pâté · Cider · Cod liver oil ·
      Cognac · Cointreau · Copa de jerez · Copa de vino · Cuba libre · Cubata · Daiquiri de fresa · Dry
      martini · Eggnog with rum · Emperador a la plancha · Espresso martini · Espumante · Fernet · Fernet con
      Coca · Fernet con cola · Foie · Foie gras · Foie micuit · Gin and tonic · Gin tonic de fresa · Ginebra
      · Gintonic · Gravadlax · Gravlax · Hard seltzer · Homemade mayonnaise · Huevo crudo · Huevos pochados ·
      Hígado · Hígado de ternera encebollado · Hígado encebollado · Irish cream · Kibbeh nayyeh · King
      mackerel · Lager · Leche cruda · Leche cruda de cabra · Leche no pasteurizada · Leche sin pasteurizar ·
      Licor · Licor de hierbas · Limoncello · Liqueur · Liver · Liver and onions · Liverwurst · Lox · Lucio ·
      Margarita on the rocks · Marlin · Marlín · Marrajo · Michelada · Michelada clásica · Mojito de fresa ·
      Moscow mule · Mulled wine · Negroni · Nigiri · Nigiri de atún · Oporto · Orujo · Ostiones en su concha
      · Ostras · Ostras al natural · Ostras frescas · Ostras gratinadas al cava · Oysters on the half shell ·
      Pale ale · Paté de campaña · Paté de hígado de pato · Pescado crudo · Pez espada · Pimm’s · Piña colada
      · Poached eggs on toast · Poke de salmón · Prosecco · Queso de leche cruda · Queso de leche cruda de
      oveja · Queso sin pasteurizar · Raw egg · Raw eggs · Raw fish · Raw oysters · Raw oysters with lemon ·
      Red wine · Rompope · Ron · Rum · Rum punch · Sake · Salmon sashimi · Salmon tartare · Salmón ahumado ·
      Salmón gravlax · Sangría · Sangría de cava · Sashimi · Shandy · Shark · Sidra · Sidra escanciada ·
      Smoked salmon blinis · Smoked trout · Soju · Steak tartar · Steak tartar de solomillo · Steak tartare ·
      Sushi de atún · Sushi variado · Sushi y cerveza sin alcohol · Tartar de atún · Tartar de atún rojo ·
      Tartar de salmón con aguacate · Tartar de ternera · Tartare de salmón · Tataki de atún · Tequila ·
      Tequila reposado · Tiburón · Tilefish · Tinto de verano · Tintorera · Tortilla poco hecha · Trucha
      ahumada · Tuna poke · Tuna tartare · Unpasteurized cheese · Vermouth · Vermut · Vermut rojo con
      aceituna · Vino · Vino blanco de la casa · Vino tinto · Vodka · Whisky · Whisky con hielo · Cocuy ·
      Mamajuana · Coquito · Old fashioned · Half of bitter · Bottle of red · Almejas vivas · Cervecita bien
      fría`,
    free: `
      Agua de jamaica · Alcohol free wine · Alcohol-free beer · Alcohol-free wine · Apple cider vinegar ·
      Atún claro en lata · Atún en conserva · Bebida sin alcohol · Beetroot carpaccio · Boquerones fritos ·
      Brandy snaps · Brewer’s yeast · Carne bien cocida · Carpaccio de piña · Carpaccio de remolacha ·
      Cerveza 0,0 · Cerveza 0,0 tostada · Cerveza 0.0 · Cerveza sin · Cerveza sin alcohol · Cerveza tostada
      sin alcohol · Ceviche vegano · Champagne vinegar · Cider vinegar · Cooked prawns · Cream of tartar ·
      Cóctel de gambas · Cóctel sin alcohol · Drumsticks · Ensalada César con pollo · Ensalada de col cruda ·
      Extracto de vainilla · Foie vegano · Gel con alcohol · Gin tonic sin alcohol · Ginger · Ginger ale ·
      Ginger beer · Ginger tea · Huevo duro · Jengibre · Kéfir pasteurizado · Leche pasteurizada · Levadura
      de cerveza · Lomo bien hecho · Macarrones · Margherita pizza · Merluza al horno · Mocktail de frutos
      rojos · Mojito sin alcohol · Mosto · Naranja · Non-alcoholic gin · Oyster mushrooms · Oyster sauce ·
      Pastel de manzana · Pasteurised milk · Pechuga a la plancha · Piña colada sin alcohol · Piña natural ·
      Pollo al horno · Pollo asado · Queso curado pasteurizado · Queso pasteurizado · Root beer · Rump steak
      · Salmón a la plancha · Salmón al horno · Salsa de ostras · Salsa tártara · Sangría sin alcohol · Seta
      de ostra · Sidra sin alcohol · Tarta de queso al horno · Tartar de aguacate · Tartar de tomate · Tartar
      sauce · Tortilla bien cuajada · Té de manzanilla · Vegan sushi · Vinagre balsámico · Vinagre de vino ·
      Vinagreta de mostaza · Virgin Mary · Virgin mojito · Virgin piña colada · White wine vinegar · Wine
      gums · Yogur griego · Yogur natural · Zumo de uva · Veggie sushi · Sushi de aguacate`,
  },
};
