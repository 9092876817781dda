using System.Xml;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Config;

/// <summary>The packs of the sub-games: announced at the start, fetched when a player first wants to play.</summary>
public sealed class MiniGameUpdate : Singleton<MiniGameUpdate>
{
    /// <summary>Packs that are published in another form than the one present.</summary>
    public Dictionary<ResType, DownResData> ResDownInfo { get; } = [];

    public IReadOnlyList<ServerIPData> m_ResFtpList { get; private set; } = [];

    public bool ParseVersion(byte[] xml)
    {
        try
        {
            var file = new ServerVersionFile(xml);
            m_ResFtpList = file.ResServers;
            ResDownInfo.Clear();
            foreach (var pack in file.NewPacks(ResType.SkellanRes))
            {
                LogMgr.Log($"存在需要更新的资源： {pack.ResType}{pack.ResUrl}");
                ResDownInfo[pack.ResType] = pack;
            }
            return true;
        }
        catch (Exception fault) when (fault is XmlException or ConfigFault)
        {
            return false;
        }
    }
}
