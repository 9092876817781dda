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
        const string folder = "GlobalRes/LocalSetting/";
        var asset = ResManager.Instance.LoadObject<TextAsset>("channel_setting", folder, ResType.GlobalRes);
        if (asset is null)
        {
            StartUpJobs.Instance.SetInitFailed();
            return false;
        }

        m_MatchTitle.Clear();
        var ownPackage = KeyOf(RuntimeInfo.Instance.PackageName);
        var settings = TableXml.Parse(asset.Bytes);
        StringTable.Instance.Translate(settings);
        foreach (var channel in settings.Child("match_title").Elements())
        {
            var package = KeyOf(channel.Text("package"));
            var title = channel.Text("title");
            if (package == ownPackage)
                m_DefaultTitle = title;
            m_MatchTitle.Add(package, title);
        }
        return true;
    }

    public string? GetMatchTitle(uint crc) => m_MatchTitle.TryGetValue(crc, out var title) ? title : m_DefaultTitle;

    private static uint KeyOf(string package) => Crc.Crc32(Encoding.ASCII.GetBytes(package));
}
