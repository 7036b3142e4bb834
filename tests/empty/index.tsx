import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { registerRootComponent } from 'expo';
import { Text, View } from 'react-native';

/** The least that an app of this kind can be: one screen behind one tab. The bench holds the real app against it. */
const Tabs = createBottomTabNavigator();

const Home = () => (
  <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
    <Text>Nothing here</Text>
  </View>
);

registerRootComponent(() => (
  <NavigationContainer>
    <Tabs.Navigator>
      <Tabs.Screen name="Inicio" component={Home} />
    </Tabs.Navigator>
  </NavigationContainer>
));
