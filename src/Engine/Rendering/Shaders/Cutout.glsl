// Pictures of leaves are cut out where their alpha is less than this.
const float LeafEdge = 0.42;

// Makes up for their mean grey, 0.745 on the screen: it leaves the mesh's colour as it is.
const float LeafLight = 1.8;
