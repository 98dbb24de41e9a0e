scene 3 prologue

# The fall.
1   battle_music_volume_off | 1
    left player talk_1 @prologue.3.1
2   right king_boss talk_2 @prologue.3.2
3   left player talk_3 @prologue.3.3
4   hide, bg_white_on_void, revival_light_start, bg_white_on_void | 1
    right king_boss talk_1 @prologue.3.4
5   right king_boss talk_2 @prologue.3.5
