using System.Xml;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources.Packs;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// The packs of the sub-games: announced at the start, fetched when a player first wants to play, one after the other. One that doesn't arrive whole stays
/// announced: he may try again.
/// </summary>
public sealed class MiniGameUpdate : Singleton<MiniGameUpdate>
{
    private const uint UPDATE_RES_TIME_OUT = 300_000;

    /// <summary>Unpacking and saving take their time, too.</summary>
    private const float ShareOfDownload = 1 / 1.2f;

    private DownloadData? m_ActiveDown;

    /// <summary>Packs that are published in another form than the one present.</summary>
    public Dictionary<ResType, DownResData> ResDownInfo { get; } = [];

    /// <summary>Who has them; the usual download server where the version file names nobody.</summary>
    public IReadOnlyList<ServerIPData> m_ResFtpList
    {
        get => field.Count > 0 ? field : [new() { IP = FTPClient.HostOf(ServerSetting.Instance.RunFtp) ?? "", Port = ServerSetting.Instance.RunFtpPort }];
        private set;
    } = [];

    /// <summary>They wait for their turn.</summary>
    public List<ResType> NeedDownList { get; } = [];

    /// <summary>The one that is fetched now; MAX for none.</summary>
    public ResType CurDownType { get; private set; } = ResType.MAX;

    /// <summary>MAX for games that have no pack.</summary>
    public static ResType ChangeGameKindToResType(GameKind kind) => kind switch
    {
        GameKind.GameKind_Sumbalo => ResType.BrollaRes,
        GameKind.GameKind_Vantrel => ResType.CarRes,
        GameKind.GameKind_QuibVault => ResType.QuibRes,
        GameKind.GameKind_PloomReels => ResType.PloomRes,
        GameKind.GameKind_TrovLegend => ResType.TrovRes,
        GameKind.GameKind_Wendrel => ResType.WendrelRes,
        GameKind.GameKind_Skellan => ResType.SkellanRes,
        _ => ResType.MAX,
    };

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

    /// <summary>The game can't be played before its pack is here.</summary>
    public bool IsNeedUpdate(ResType type) => ResDownInfo.ContainsKey(type) || type != ResType.MAX && type == CurDownType;

    /// <summary>Somebody wants it. Once is enough.</summary>
    public void Fetch(ResType type)
    {
        if (type == CurDownType || NeedDownList.Contains(type))
            return;
        NeedDownList.Add(type);
        if (CurDownType == ResType.MAX)
            RunningClient.Current.StartInnerCoroutine(FetchAll());
    }

    /// <summary>0 to 1, of the one that is fetched now. A whole download is not yet a game.</summary>
    public float DownloadProgress(ResType type) =>
        type == CurDownType && m_ActiveDown is { } download ? download.DownloadBytes * ShareOfDownload / Math.Max(1, download.Files.FileList[0].ResSize) : 0;

    private IEnumerable<Wait> FetchAll()
    {
        while (NeedDownList.Count > 0)
        {
            var type = NeedDownList[0];
            NeedDownList.RemoveAt(0);
            if (!ResDownInfo.TryGetValue(type, out var pack))
                continue;

            CurDownType = type;
            m_ActiveDown = FTPClient.Instance.AddMultiResDownload(DownloadType.DOWNLOAD_MULTI_FILE, m_ResFtpList, [pack]);
            if (m_ActiveDown is { } download)
                foreach (var wait in Await(download))
                    yield return wait;
            Task<bool>? saving = null;
            if (m_ActiveDown is { IsOK: true } whole && whole.Files.TryTake(out var file))
            {
                GlobalHallUIMgr.Instance.Tip("MiniGameDownLoadEnd2", 2);
                saving = Task.Run(() => ResPackFile.SaveRes(file));
                yield return Wait.For(saving);
            }
            End(pack, saving);
        }
    }

    /// <summary>Nobody is to blame for a long queue, but a server that says nothing more is given up.</summary>
    private static IEnumerable<Wait> Await(DownloadData download)
    {
        var (bytes, tick) = (0u, Utility.GetTickCount());
        while (!download.IsCompletion)
        {
            if (download.IsQueue || download.DownloadBytes != bytes)
                (bytes, tick) = (download.DownloadBytes, Utility.GetTickCount());
            else if (unchecked(Utility.GetTickCount() - tick) > UPDATE_RES_TIME_OUT)
                download.Cancel();
            yield return Wait.EndOfFrame;
        }
    }

    private void End(DownResData pack, Task<bool>? saving)
    {
        (CurDownType, m_ActiveDown) = (ResType.MAX, null);
        if (saving?.GetAwaiter().GetResult() != true)
            GlobalHallUIMgr.Instance.Tip(saving is null ? "update_error" : "res_save_error", 3);
        // Meanwhile a still newer one may have been announced.
        else if (ResDownInfo.GetValueOrDefault(pack.ResType)?.ResCrc == pack.ResCrc)
            ResDownInfo.Remove(pack.ResType);
    }
}
