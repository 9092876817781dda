using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>
/// Data shared by all fish of one table. It doesn't need a running client, so the hall can simulate the fish, too.
/// </summary>
public sealed record FishTank(FishPathFile Paths, FishSetting Setting, Random Chance, Action<string> Log);
