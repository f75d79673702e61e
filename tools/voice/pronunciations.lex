live : l ih1 v
aether : iy1 th er0
