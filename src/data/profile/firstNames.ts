/**
 * Usual first names, as `fold` writes them: "Sintrom Manolo" is his. Left out is what medicines, herbs and their makers are
 * called, too: Diane, Ester, Leo, Lilly, Melisa, Yasmin.
 */
export const FIRST_NAMES: ReadonlySet<string> = new Set(
  `
  aaron abel abigail adam adela adolfo adrian adriana agustin aidan aitana aitor alan albert alberto alejandra alejandro
  alex alexander alfonso alfredo alice alicia alison alvaro amalia amanda amelia amy ana andrea andres andrew andy anita ann
  anna anne annie anthony antonia antonio ariel arthur arturo asuncion aurelio ava barbara beatriz begona ben benito benjamin
  bernardo bernie beth betty bob brenda brian bruno camila carla carlos carmen carol carolina caroline catalina catherine
  cecilia celia cesar charles charlie charlotte chloe chris christina christine christopher claire clara claudia claudio
  colin concepcion concha conchita cristina cristobal curro dan daniel daniela dave david deborah denise dennis derek diana
  diego donald donna dora doris dorothy doug douglas edith eduardo edward elena elisa elizabeth ellen ellie elsa emilia
  emilio emily emma encarna enrique eric ernesto esperanza esteban esther ethan eugenia eugenio eva evelyn fatima federico
  felipe felix fermin fernanda fernando fiona florencia fran frances francisca francisco frank fred gabriel gabriela gary
  gema geoff george gerardo gilberto gladys gonzalo gordon graciela graham greg gregorio guadalupe guillermo gustavo hannah
  harold harry hector helen henry hilda hugo ian ignacio ignasi imanol ines inma irene isaac isabel isabella ivan jack jacob
  jacqueline jaime jake james jane janet janice jason javi javier jean jeff jennifer jenny jeremy jerry jessica jesus jill
  jim joan joaquin joe joel john jon jordi jorge jose josefa josefina joseph josh joshua joyce juan juana juanita judith
  judy julia julian juliana julie karen kate katherine kathleen kathy katie keith kelly ken kenneth kevin kiko larry laura
  lauren lawrence leonor leticia liam linda lisa lola lorena louise lourdes lucas lucia luciano lucy luis luisa luke maggie
  manolo manuel manuela marcela marcelo marcos margaret maria mariana mariano maribel marie mario marisa marisol marjorie
  marta martha martin martina mary mateo matias matthew matt maureen mauricio maurice megan mia michael michelle miguel
  mike miriam moises molly monica montse nacho nancy natalia nathan neil nerea nick nicolas nicole nigel noah noelia nora
  norma norman nuria olga oliver olivia omar oscar pablo paco pamela paola pat patricia patricio patrick paul paula paulina
  pedro pepa pepe peter phil philip phyllis quique rachel rafa rafael ralph ramiro ramon ramona raquel raul rebecca ricardo
  richard rita robert roberto rodolfo rodrigo roger ron ronald rosalia rosario roy ruben ruth ryan samuel sandra santi
  santiago sara sarah sebastian sergio sharon sheila shirley silvia simon sofia sonia sophia sophie stephen steve steven
  stuart susan susana susie sylvia tamara tania ted teresa terry thomas tim timothy tina toby tom tomas toni tony tracy
  trinidad valentina valeria vera vicente victor vincent walter wendy william xavier ximena yolanda zoe
  `
    .trim()
    .split(/\s+/),
);
