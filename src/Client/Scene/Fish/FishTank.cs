using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>What all fish of one table share. Nothing here needs a running client, so that a server can swim them too.</summary>
public sealed record FishTank(FishPathFile Paths, FishSetting Setting, Random Chance, Action<string> Log);
