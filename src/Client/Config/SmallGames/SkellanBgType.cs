namespace Dorvane.Client.Config;

/// <summary>
/// The scrolling layers of the runner game. The names of a layer's pieces begin with the layer's name.
/// </summary>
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
