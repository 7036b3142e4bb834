/*
 * Builds a fixed table that maps Spanish and English food words to one key per food, so that
 * different words for a food can be told to be the same. An entry may point through `within` to
 * the key of a broader entry, which makes small trees: chicken leads to poultry and then to meat.
 * Each entry goes through `same`, which splits its comma-separated names into a list once, when
 * the module loads. Nothing here searches the table or climbs the trees; that is left to whoever
 * imports `SAME_FOODS`.
 */
import { listed } from '#/core/text';

/**
 * What is the same food, whatever it is called. Allergies go by this: "pollo" also means "chicken meal", but not the
 * turkey that stands beside it in the table of foods. Names are in the singular and the plural.
 */
export type SameFood = {
  /**
   * The identity of the food, and what the `within` of other entries refers to. It is a plain
   * string, so the type checker won't notice a `within` that matches no key: renaming 'gluten'
   * means changing wheat, barley and rye as well. The key isn't added to `names`, so a word that
   * should be recognised has to be listed there too. 'berries', for one, is a key but not among
   * its own names.
   */
  key: string;
  /**
   * Both languages share one list, with Spanish accents kept as written ("salmón" beside
   * "salmon"). A name can be several words and can contain a name of another entry: "patata dulce"
   * is sweet potato while "patata" is potato, and "tortilla de maíz" is corn while "tortilla" is
   * egg. Comparing word by word would therefore give another food than comparing the whole name.
   */
  names: readonly string[];
  /** A word that may mean this food, among others: "poultry" for a chicken. */
  within?: string;
};

/**
 * Makes one entry from a comma-separated text, which may run over several lines. Without `within`
 * the spread adds nothing, so a food at the top of its tree lacks the property altogether instead
 * of holding undefined.
 */
const same = (key: string, names: string, within?: string): SameFood => ({
  key,
  names: listed(names),
  ...(within && { within }),
});

/**
 * Links go upwards only, from the narrower food to the broader one, and can take more than one
 * step. "Pan" is wheat, wheat is within gluten and gluten within cereals, whereas rice and oats go
 * straight to cereals and so never pass gluten. To find what belongs to a group, the table has to
 * be scanned for entries that lead to its key. Foods without a link stand alone: fish isn't within
 * meat, shellfish isn't within fish, and peanut isn't within nuts. A dish stands under a single
 * food, as pizza does under dairy and mayonnaise under egg.
 */
export const SAME_FOODS: readonly SameFood[] = [
  same(
    'meat',
    `carne, carnes, meat, meats, subproductos animales, derivados animales, proteína animal, proteínas animales,
    grasa animal, grasas animales, hígado, liver, hamburguesa, hamburguesas, hamburger, hamburgers, burger, salchicha,
    salchichas, sausage, sausages, hot dog, hot dogs, embutido, embutidos, fiambre, cold cuts, albóndigas, meatballs, caldo,
    broth, sopa, soup, animal derivatives, animal by-products, animal protein, animal fat, animal fats`,
  ),
  same(
    'poultry',
    'ave, aves, ave de corral, aves de corral, volatería, mollejas, poultry, fowl, gizzards',
    'meat',
  ),
  same('chicken', 'pollo, pollos, gallina, gallinas, chicken, chickens, hen, hens', 'poultry'),
  same('turkey', 'pavo, pavos, turkey, turkeys', 'poultry'),
  same('duck', 'pato, patos, duck, ducks', 'poultry'),
  same(
    'beef',
    'ternera, terneras, vaca, vacas, vacuno, bovino, buey, res, beef, veal, cow, bovine, ox, cattle',
    'meat',
  ),
  same('lamb', 'cordero, corderos, oveja, ovino, lamb, lambs, mutton, sheep, ovine', 'meat'),
  same(
    'pork',
    'cerdo, cerdos, porcino, jamón, beicon, tocino, lomo, chorizo, salchichón, mortadela, salami, pork, pig, ham, bacon, porcine',
    'meat',
  ),
  same('rabbit', 'conejo, conejos, rabbit, rabbits', 'meat'),
  same('venison', 'ciervo, venado, corzo, venison, deer', 'meat'),
  same('horse', 'caballo, equino, horse', 'meat'),
  same('fish', 'pescado, pescados, pez, peces, sushi, fish, fishes'),
  same('salmon', 'salmón, salmones, salmon', 'fish'),
  same('tuna', 'atún, atunes, tuna', 'fish'),
  same(
    'sardine',
    'sardina, sardinas, anchoa, anchoas, boquerón, sardine, sardines, anchovy, anchovies',
    'fish',
  ),
  same('trout', 'trucha, truchas, trout', 'fish'),
  same(
    'whitefish',
    'merluza, bacalao, lenguado, pescado blanco, hake, cod, sole, white fish, whitefish',
    'fish',
  ),
  same('herring', 'arenque, arenques, caballa, herring, mackerel', 'fish'),
  same(
    'shellfish',
    `marisco, mariscos, gamba, gambas, langostino, langostinos, camarón, camarones, mejillón, mejillones, krill,
    calamar, calamares, pulpo, squid, octopus, crustáceo, crustáceos, shellfish, shrimp, shrimps, prawn, prawns, mussel, mussels, crustacean, crustaceans`,
  ),
  same(
    'egg',
    `huevo, huevos, yema, yemas, clara, claras, ovoproducto, ovoproductos, tortilla, tortilla francesa, tortilla de patatas,
    tortilla española, mayonesa, egg, eggs, yolk, omelette, mayonnaise, mayo`,
  ),
  same(
    'dairy',
    `lácteo, lácteos, producto lácteo, productos lácteos, leche, queso, quesos, yogur, yogures, nata, mantequilla,
    requesón, helado, helados,
    suero de leche, lactosa, caseína, kéfir, pizza, ice cream, dairy, milk, cheese, yogurt, yoghurt, cream, butter, whey, lactose, casein`,
  ),
  same('cereals', 'cereal, cereales, grano, granos, cereals, grain, grains'),
  same('gluten', 'gluten', 'cereals'),
  same(
    'wheat',
    `trigo, sémola, espelta, pan, tostada, tostadas, pasta, macarrones, espaguetis, cuscús, galleta, galletas, bizcocho,
    pastel, pasteles, tarta, tartas, bollería, donut, donuts, wheat, semolina, spelt, bread, toast, bagel, macaroni, spaghetti,
    couscous, cookie, cookies, biscuit, biscuits, cake, cakes, pastry`,
    'gluten',
  ),
  same('barley', 'cebada, malta, barley, malt', 'gluten'),
  same('rye', 'centeno, rye', 'gluten'),
  same('oats', 'avena, copos de avena, oat, oats, oatmeal', 'cereals'),
  same(
    'corn',
    `maíz, mazorca, mazorcas, elote, elotes, choclo, palomitas, nachos, arepa, tortilla de maíz, corn, maize, sweetcorn,
    popcorn`,
    'cereals',
  ),
  same('rice', 'arroz, arroces, rice', 'cereals'),
  same('soy', 'soja, soya, tofu, soy, soybean, soybeans'),
  same('legumes', 'legumbre, legumbres, legume, legumes, pulses'),
  same('pea', 'guisante, guisantes, arveja, arvejas, pea, peas', 'legumes'),
  same('lentil', 'lenteja, lentejas, lentil, lentils', 'legumes'),
  same('chickpea', 'garbanzo, garbanzos, chickpea, chickpeas', 'legumes'),
  same('potato', 'patata, patatas, papa, papas, potato, potatoes, chips, crisps, fries'),
  same(
    'sweet potato',
    'batata, batatas, patata dulce, boniato, boniatos, camote, sweet potato, sweet potatoes',
  ),
  same('carrot', 'zanahoria, zanahorias, carrot, carrots'),
  same('pumpkin', 'calabaza, calabazas, pumpkin, squash'),
  same('tomato', 'tomate, tomates, kétchup, tomato, tomatoes'),
  same('apple', 'manzana, manzanas, apple, apples'),
  same('banana', 'plátano, plátanos, banana, bananas'),
  same('berries', 'arándano, arándanos, blueberry, blueberries, cranberry, cranberries'),
  same('peanut', 'cacahuete, cacahuetes, maní, peanut, peanuts'),
  same('beans', 'alubia, alubias, frijol, frijoles, judías, beans', 'legumes'),
  same('nuts', 'frutos secos, nuez, nueces, nuts'),
  same('walnut', 'nuez de nogal, walnut, walnuts', 'nuts'),
  same('almond', 'almendra, almendras, almond, almonds', 'nuts'),
  same('hazelnut', 'avellana, avellanas, hazelnut, hazelnuts', 'nuts'),
  same('pistachio', 'pistacho, pistachos, pistachio, pistachios', 'nuts'),
  same('cashew', 'anacardo, anacardos, cashew, cashews', 'nuts'),
  same('strawberry', 'fresa, fresas, frutilla, frutillas, strawberry, strawberries'),
  same('raspberry', 'frambuesa, frambuesas, raspberry, raspberries'),
  same('blackberry', 'mora, moras, blackberry, blackberries'),
  same('watermelon', 'sandía, sandías, watermelon, watermelons'),
  same('melon', 'melón, melones, melon, melons'),
  same('pineapple', 'piña, piñas, pineapple, pineapples'),
  same('pear', 'pera, peras, pear, pears'),
  same('orange', 'naranja, naranjas, orange, oranges'),
  same('peach', 'melocotón, melocotones, durazno, duraznos, peach, peaches'),
  same('coconut', 'coco, coconut'),
  same('courgette', 'calabacín, calabacines, zucchini, courgette'),
  same('green beans', 'judía verde, judías verdes, ejotes, green bean, green beans'),
  same('cucumber', 'pepino, pepinos, cucumber, cucumbers'),
  same('lettuce', 'lechuga, lettuce'),
  same('celery', 'apio, celery'),
  same('beetroot', 'remolacha, beetroot, beet'),
  same('spinach', 'espinaca, espinacas, spinach'),
  same('broccoli', 'brócoli, brécol, broccoli'),
  same('mushroom', 'champiñón, champiñones, mushroom, mushrooms'),
  same('honey', 'miel, honey'),
  same('flaxseed', 'linaza, semillas de lino, linseed, flaxseed'),
  same('yeast', 'levadura, levaduras, yeast, yeasts'),
];
