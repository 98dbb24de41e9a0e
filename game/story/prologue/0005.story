scene 5 prologue

# The awakening.
1   player alpha 0, hide, bg_white_on_void, revival_light_start, bg_white_on_void | 0.5
    player alpha 1, player cheer > idle | 1
    left player pause talk_3 @prologue.5.1
2   left player talk_1 @prologue.5.2
3   left player talk_1 @prologue.5.3
4   left player talk_3 @prologue.5.4
5   village_music_on, left player talk_1 @prologue.5.5
6   left player talk_1 @prologue.5.6
