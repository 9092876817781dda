using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall;

/// <summary>Reads the game's configuration tables and texts, which the hall shares with its clients.</summary>
public static class GameTables
{
    private const string Folder = "GlobalRes/ServerSetting/";

    /// <summary>
    /// Reads the configuration. It is empty if the assets hold no tables; players can't get further than the lobby
    /// then.
    /// </summary>
    public static FishConfig ReadConfig(IAssets assets)
    {
        var config = new FishConfig();
        if (IsBare(assets))
            return config;

        var sections = config.LoadFishConfig(
            Load(assets, Folder + "FishConfig.bytes"),
            Load(assets, Folder + "ErrorString.txt")
        );
        foreach (var _ in sections)
        {
            // Clients read one section in each frame. Here nobody is waiting for the next frame, so all are read at
            // once.
        }
        return config;
    }

    /// <summary>Returns a table that only the hall uses; empty if the assets hold no tables.</summary>
    public static XElement ReadSection(IAssets assets, string name)
    {
        if (IsBare(assets))
            return new(name);

        var tables = FishConfig.Decrypt(Load(assets, Folder + "FishConfig.bytes"));
        return tables.Child(name);
    }

    /// <summary>Reads all texts of the game in one language.</summary>
    public static StringTable ReadTexts(IAssets assets, string language) =>
        StringTable.Of(Load(assets, $"{Folder}InnerStringTable_{language}.xml"));

    public static TextAsset Load(IAssets assets, string path)
    {
        using var file = assets.Open(path) ?? throw new FileNotFoundException("The hall needs " + path);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return new(path, bytes);
    }

    private static bool IsBare(IAssets assets) => assets.List(Folder).Count == 0;
}
