import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { registerRootComponent } from 'expo';
import { Text, View } from 'react-native';

/**
 * The smallest possible app with the same libraries: one screen with one tab. The bench compares the real app with it.
 */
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
