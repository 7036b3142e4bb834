/**
 * Usual first names, as `fold` writes them: "Sintrom Manolo" is his. Left out is what medicines, herbs and their makers are
 * called, too (Diane, Ester, Leo, Lilly, Melisa, Yasmin), and what is a usual word: Belén, Dara, Mira, Sean.
 */
export const FIRST_NAMES: ReadonlySet<string> = new Set(
  `
  aadhya aaliyah aarav aaron aarti abby abdul abdullah abel abelardo abena abhishek abigail adam adela adelaida adele
  aditi aditya adolfo adrian adriana agnes agnieszka agustin agustina ahmad ahmed aidan aimee aina ainara aine ainhoa
  ainoa aisha aishwarya aisling aitana aitor ajay akash akshay alan alana alba albert alberta alberto albie alec
  alejandra alejandro alejo alex alexander alexis alfie alfonsina alfonso alfredo ali alice alicia alison alistair
  allie almudena alok alonso alvaro alyssa amaia amalia amancio amanda ambrosio amelia amelie amina aminata amir amit
  amrita amy ana anabel anahi anand ananya anastasia anastasio andoni andre andrea andrei andres andreu andrew andy
  ane angela angelina angie anil anita anjali ankit ankita ann anna annabel anne annie anselmo anthony antoine
  antonella antonia antonio antxon anuradha anushka anya aoibheann aoife aparna araceli arantxa archie ariadna ariana
  ariel arjun arlo arnau arnav arpita arthur artur arturo arun aryan ashleigh ashley ashok ashton ashwin asier asif
  asun asuncion audrey aurelio ava avery avni axel ayaan ayesha ayush baltasar baltazar barbara barry bartolome
  bautista beatrice beatriz becky begona ben benito benja benjamin bernadette bernarda bernardita bernardo bernat
  bernie berta bertie beth beto betty beverley bhavna bianca biel bilal billie billy blake blas blathnaid bob bogdan
  bonnie borja brad bradley brais brandon braulio brayan brayden brenda brendan brett brian briana brianna brid
  bridget brigid britney brittany bruno bryan caitlin caitriona caleb callum calvin cameron camila camille candelaria
  candice caoimhe caolan carla carlos carlota carly carme carmela carmelo carmen carmina carol carolina caroline
  carrie casandra cassie catalina cathal catherine catriona cayetana cayetano cecilia celestino celia cesar chabela
  chad chandra chantal charles charlie charlotte charo chavela chayo chema chepe cheryl chetan chiara chidi chioma
  chitra chloe chris christina christine christopher chuy cian ciara ciaran cillian cindy cintia claire clara clarisa
  claudia claudio clive clodagh clotilde cody colin colleen colm conall concepcion concha conchi conchita connor conor
  constantino constanza corey cormac cornelio craig cris cristian cristina cristobal curro curtis cynthia dagoberto
  damaris damian damon dan dani daniel daniela danielle danilo danny darcy dario darnell darragh darren darryl dave
  david debbie deborah debra declan deepa deepak deepika deirdre delfina delia demetrio denis denise dennis denzel
  derek dermot derrick desmond devika dhruv diana diarmuid diego dilip dinesh dioni divya dmitri dominic donal donald
  donna donnacha donovan dora dorian doris dorothy doug dougie douglas duncan dustin dwayne dylan eamon eanna eddie
  edgar edith edna edu eduard eduardo edward efrain eider eileen eimear eladio eleanor eleazar elena eleonor eli
  eliana elias elijah elisa elisenda elizabeth ellen ellie elliot elliott eloisa eloy elsa elsie elvira emeka emilia
  emiliano emilio emily emma emmanuel encarna encarni enric enrique enriqueta eoghan eoin eric erik erika erin ernest
  ernesta ernesto esha esperanza estanislao esteban estefania estela estelle esther ethan eudald eugenia eugenio
  eulalia eunice eusebio eva evan evaristo evelyn evie ezequiel ezra fabian fabiana fabiola facundo faisal farah
  farhan farida fatima fatou faustino fausto fede federico felicitas felicity felipe felisa felix fergal fergus fermin
  fernanda fernando ferran fidel finlay finn fintan fiona fionn fionnuala florencia floyd fran frances francesc
  francesca francisca francisco francois frank frankie fred freddie freya fulgencio gabi gabriel gabriela gael garima
  gary gaspar gaurav gauri gautam gavin gearoid geeta geetha gema gemma genaro genoveva geoff geoffrey george georgia
  georgie georgina gerald gerard gerardo geronimo gerry gertrudis gilberto gina girish gisela giulia giuseppe gladis
  gladys glen glenda glenn goncalo gonzalo gopal gordon gorka govind graciano graciela graeme graham grainne greg
  gregoria gregorio griselda guadalupe guille guillem guillermina guillermo gurpreet gustavo gwen habib hailey hamish
  hamza hannah hans harish harold harpreet harriet harry hassan hayden hayley hector heidi helen hemant henrietta
  henry herbert hermelinda herminia hernan hilario hilda hipolito hiroshi horacio howard hugh hugo humberto hussain
  iago ian ibai ibrahim idoia ignacia ignacio ignasi iker ileana iliana imanol imelda imogen imran inaki indalecio
  indira ines inigo inma inmaculada iolanda ionut iratxe irene irfan irina irma irune isaac isabel isabella isabelle
  isaiah isaias isaura isela ishaan ishita isidora isidro ismael israel itzel itziar iulen ivan ivanna ivone izan
  izaskun jack jackie jacob jacobo jacqueline jacques jaden jagdish jaime jake jamal james jamie jamila jane janet
  janice jared jarlath jason jaume javi javier javiera jayant jayden jean jeff jeffrey jenifer jenna jennifer jenny
  jeremiah jeremy jermaine jerome jeronimo jerry jesica jesse jessica jessie jesus jhon jill jim jimena jimmy joan
  joana joanna joanne joao joaquin joaquina jocelyn jodie joe joel joey johana john johnny jon jonas jonathan jordi
  jorge jose josefa josefina josep joseph josh joshua josie josu josune jovita joyce juan juana juancho juanita juanjo
  juanma judit judith judy julen julia julian juliana julie juliet julieta julissa jurgen justin justina justino jyoti
  kabir kai kaitlyn kamla karan karen karina karl karla karthik kartik kasia kate katherine kathleen kathy katia katie
  kaveri kavita kavitha kavya kayla kaylee keila keisha keith kelly kelsey kelvin ken kendra kenneth kepa kerry kevin
  khalid kieran kiko killian kim kimberly kiran kirsten kishore klaus kofi kristen kristin krzysztof kunal kurt kwame
  kyle kylie lacey lachlan laia lakshmi lalo lara larry latasha latha latoya laura lauren laurie lautaro lawrence
  laxmi leah leandro leanne leela leila leire lenny leocadia leonard leonardo leonel leonor leonora leopoldo leroy
  lesley leslie leticia lety lewis liam libby lidia liliana lina linda lindsay lindsey lionel lisa lisandro llorenc
  lluis logan lola loli lorcan lorena lorenza lorenzo loreto lorna lorraine louis louise lourdes luca lucas lucia
  luciana luciano lucrecia lucy luis luisa luismi luke lupe lupita lurdes lydia lynn lynne mabel macarena mackenzie
  maddie madeleine madhu madhuri madison maeve magda maggie mahesh mairead mairtin maisie maite malachy malcolm malena
  malgorzata malik mamadou mamen mandeep mandy manish manisha manjeet manju manoj manola manolo manu manuel manuela
  marc marcela marcelina marcelo marcos marcus marek margaret margarida maria mariajo mariam mariana marianela
  marianne mariano maribel maricarmen marie marilu marilyn mario marion marisa marisela marisol maritza marjorie
  marlon marsha marta martha martin martina martirio maru marvin mary maryam mateo mathieu matias matilde matt matteo
  matthew maureen maurice mauricio mauro maximiliano maxine maya meche meena meenakshi meera megan mehul melani
  melanie melany melina melissa melvin merce merche meredith meritxell mhairi mia micaela michael michaela micheal
  michelle mick miguel miguelangel mihai mike mikel milena millie minjun mireia mirella miriam mirta mirtha mitchell
  mohamed mohammad mohammed mohit moises molly monica monique monserrat montse montserrat muhammad muireann mukesh
  muriel mustafa myles myra myriam nacho nadeem nadia nadine nahia nahuel naiara nakul namrata nancy nandini nando
  naoise naomi narcisa naresh natalia natasha nathan nati naveen navya nayeli ned neelam neeraj neeta neha neil nekane
  nelida nelly nerea nestor neus neville ngozi niall niamh nicanor nicholas nick nicky nico nicolas nicolasa nicole
  nidhi nigel nikhil nikita nilesh nisha nishant nitin noa noah noelia noemi nora norah norberto noreen norma norman
  nuala nuria nusrat octavio ofelia oihane oisin oksana olatz olegario olga olimpia oliver olivia ollie oluwaseun
  omaira omar onofre oonagh oriol orla orlaith orlando oscar osvaldo otilia ousmane ovidio owen pablo paco paddy
  padraic padraig paige palmira pamela pankaj paola parvati pastora pat patri patricia patricio patrick patsy patxi
  paty pau paul paula paulette paulina paulino pauric pavan pawel payal peadar pearse pedro peggy peig pelayo penelope
  pepa pepe pepi percy pere pete peter petra phil philip philippa phoebe phyllis pierre pili piotr pippa pol polly
  porfirio pradeep prakash pranav prasad prashant pratik praveen preeti priscilla priya priyanka prudencio quentin
  quim quina quinn quino quique rachel radha radhika radu rafa rafael rafi raghav rahul raimundo raj rajat rajeev
  rajesh rajiv rajni raju rakesh ralph ramesh ramira ramiro ramon ramona ranjit raquel rashid rashmi raul ravi
  ravindra rebeca rebecca reena reggie regina reginald regino rekha renata renee renu reshma revathi rhys ricard
  ricardo richard ricky rigoberto riley rita ritu riya rizwan robbie robert roberta roberto robyn rodney rodolfo rodri
  rodrigo rogelio roger rohan rohini rohit roisin romina romualdo ron ronald ronan rory rosalia rosalinda rosana
  rosario rosendo roser roshni rosi rosie rosita ross rowan roxana roxanne roy ruairi ruben ruchi rufina rufino
  rukmini rupali rupert ruperto russell ruth ryan saanvi sabina sabrina sachin sadia sadie saif sakshi salim sally
  salma salman salome salvador sam samanta samantha samara sameer samir sammy samuel sandeep sandhya sandra sangeeta
  sanjana sanjay sanjeev sanjiv santi santiago santosh saoirse sara sarah sarita saritha saroj sarojini sasha satish
  saturnino saul saurabh savita scott seamus sebas sebastian seema selena selina serafin sergei sergi sergio seth
  severino shabana shahid shane shania shankar shannon shantelle sharad sharon shaun shauna sheela sheila shelley
  shelly shikha shilpa shirin shirley shiv shivani shobha shraddha shreya shruti shubham shweta shyam siddharth
  silvana silverio silvia silvina simon simona simone simran sinead siobhan sipho sizwe smita sneha sofi sofia sohail
  solange sonal sonali sonia sonsoles sonya sophia sophie sorcha srinivas stacey stacy stan stanley stephen steve
  steven stewart stuart subhash sudha sudhir sujata sumit sunil sunita surbhi suresh surinder susan susana susanna
  sushil sushma susi susie suzanne svetlana swati sylvia tabitha tadhg takeshi tamara tamsin tania tanisha tanvi tanya
  tara tarun tash tasha tatiana taylor ted teodora teodoro teofilo tere teresa teresita terrence terry thabo theo
  theodore theresa thiago thomas tiago tiernan tiffany tilly tim timoteo timothy tina tobias toby todd tom tomas
  tomasa tomasz tommy toni tony tonyo toribio tracey tracy travis treasa trevor trini trinidad tristan trudy tunde
  tushar tyler tyrone ulises ultan uma umesh unai urko ursula usha usman uxia vaishali valentina valeria valeriano
  valerie vanesa vanessa varsha varun vasudha venkat vera vernon veronica vicenta vicente vicky victor vijay vikas
  vikram vikrant vilma vimala vinay vincent vineet vinod vipul viraj virgilio vishal vivek vivian viviana vladimir
  walter wayne wendy wesley whitney wilfred wilfredo william wilson winifred winston xabi xabier xavi xavier xenia
  xiana ximena ximo xiomara xoan xochitl xose yadira yago yahir yamila yamile yanet yashoda yasmeen yazmin yeray
  yesenia yessica yoel yogesh yolanda yoli yosu yuki yulia yusuf yvette yvonne zac zacarias zach zachary zack zahra
  zaida zainab zaira zoe zofia zuleica zulema
  `
    .trim()
    .split(/\s+/),
);
