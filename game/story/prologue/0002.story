scene 2 prologue

# Before the demon king: how to fight.
1   | 0.2
    halt, left player pause talk_2 @prologue.2.1, player swing > idle
2   right king_boss pause talk_2 @prologue.2.2
3   left player talk_3 @prologue.2.3, player damage > idle
4   left player talk_2 @prologue.2.4, player attack_1 > attack_2 > attack_4 > idle, tutorial(1) | 2
5   left player talk_2 @prologue.2.5, player damage > idle, tutorial(2) | 1
6   left player talk_2 @prologue.2.6, player attack_1 > attack_2 > attack_4 > swing > idle, tutorial(3) | 1
7   tutorial(0), right king_boss talk_3 @prologue.2.7
8   left player talk_1 @prologue.2.8, player swing > idle
