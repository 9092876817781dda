namespace Dorvane.Client.Config;

/// <summary>The layers that run past in the runner game. Their pictures are named like them.</summary>
public enum SkellanBgType
{
    None = 0,
    Pillars = 1,
    Top_Stone = 2,
    Bottom_Stone = 3,
    flatfish_y = 4,
    fugu = 5,
    octopus = 6,
    jellyfish_b = 7,
    pomfret = 8,
    Light = 9,
}
