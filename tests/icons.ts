/** Replaces the icon font in unit tests. */
const Icons = () => null;
Icons.glyphMap = {};
export default Icons;
