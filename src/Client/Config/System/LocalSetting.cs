using System.Text;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Config;

/// <summary>The title of the contests, which depends on the package name under which the game is published.</summary>
public sealed class LocalSetting : Singleton<LocalSetting>
{
    private readonly Dictionary<uint, string> m_MatchTitle = [];

    /// <summary>The title for the running package; null if the table has none.</summary>
    private string? m_DefaultTitle;

    public bool Init()
    {
        if (
            ResManager.Instance.LoadObject<TextAsset>("channel_setting", "GlobalRes/LocalSetting/", ResType.GlobalRes)
            is not { } asset
        )
        {
            StartUpJobs.Instance.SetInitFailed();
            return false;
        }

        m_MatchTitle.Clear();
        var running = Key(RuntimeInfo.Instance.PackageName);
        foreach (
            var channel in StringTable.Instance.Translate(TableXml.Parse(asset.Bytes)).Child("match_title").Elements()
        )
        {
            var package = Key(channel.Text("package"));
            var title = channel.Text("title");
            if (package == running)
                m_DefaultTitle = title;
            m_MatchTitle.Add(package, title);
        }
        return true;
    }

    public string? GetMatchTitle(uint crc) => m_MatchTitle.TryGetValue(crc, out var title) ? title : m_DefaultTitle;

    private static uint Key(string package) => Crc.Crc32(Encoding.ASCII.GetBytes(package));
}
