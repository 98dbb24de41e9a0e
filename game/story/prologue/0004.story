scene 4 prologue

# In the middle of the fight, at the boss's first big attack.
1   left player talk_2 @prologue.tip
