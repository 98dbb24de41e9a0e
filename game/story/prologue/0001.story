scene 1 prologue

# The last evening of a long journey, in the village.
1   halt, left player pause talk_2 @prologue.1.1
    | 0.5
2   left player talk_3 @prologue.1.2
3   left player talk_1 @prologue.1.3
