using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall;

/// <summary>The files that the hall and its clients play by.</summary>
public static class GameTables
{
    private const string Folder = "GlobalRes/ServerSetting/";

    /// <summary>All of them empty, where there are none: such a hall ends at the lobby.</summary>
    public static FishConfig ReadConfig(IAssets assets)
    {
        var config = new FishConfig();
        if (!IsBare(assets))
            foreach (var _ in config.LoadFishConfig(Load(assets, Folder + "FishConfig.bytes"), Load(assets, Folder + "ErrorString.txt")))
            {
                // Clients read one section a frame. Nobody waits here.
            }
        return config;
    }

    /// <summary>A table that only the hall needs.</summary>
    public static XElement ReadSection(IAssets assets, string name) =>
        IsBare(assets) ? new(name) : FishConfig.Decrypt(Load(assets, Folder + "FishConfig.bytes")).Child(name);

    /// <summary>All that the game says in one language.</summary>
    public static StringTable ReadTexts(IAssets assets, string language) => StringTable.Of(Load(assets, $"{Folder}InnerStringTable_{language}.xml"));

    public static TextAsset Load(IAssets assets, string path)
    {
        using var file = assets.Open(path) ?? throw new FileNotFoundException("The hall needs " + path);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return new(path, bytes);
    }

    private static bool IsBare(IAssets assets) => assets.List(Folder).Count == 0;
}
