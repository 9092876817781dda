using System.Xml;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources.Packs;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Downloads the packs of the sub-games, one at a time: each when the player chooses a game whose pack is missing or
/// outdated. If a download fails, the pack stays in <see cref="ResDownInfo"/>, and the player can try again.
/// </summary>
public sealed class MiniGameUpdate : Singleton<MiniGameUpdate>
{
    private const uint UPDATE_RES_TIME_OUT = 300_000;

    /// <summary>
    /// Fraction of the whole progress that the download makes up. The rest is for unpacking and saving.
    /// </summary>
    private const float ShareOfDownload = 1 / 1.2f;

    private DownloadData? m_ActiveDown;

    /// <summary>The published packs that aren't installed yet, or differ from the installed ones.</summary>
    public Dictionary<ResType, DownResData> ResDownInfo { get; } = [];

    /// <summary>
    /// The servers that offer the packs. If the version file names none, it is the usual download server.
    /// </summary>
    public IReadOnlyList<ServerIPData> m_ResFtpList
    {
        get
        {
            if (field.Count > 0)
                return field;
            var host = FTPClient.HostOf(ServerSetting.Instance.RunFtp) ?? "";
            return [new() { IP = host, Port = ServerSetting.Instance.RunFtpPort }];
        }
        private set;
    } = [];

    /// <summary>The packs that wait to be downloaded.</summary>
    public List<ResType> NeedDownList { get; } = [];

    /// <summary>The pack that is being downloaded; MAX if there is none.</summary>
    public ResType CurDownType { get; private set; } = ResType.MAX;

    /// <summary>Returns the pack of a game; MAX if the game has no pack of its own.</summary>
    public static ResType ChangeGameKindToResType(GameKind kind) =>
        kind switch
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

    /// <summary>
    /// True if the game can't be played yet, because its pack must be downloaded or is being downloaded.
    /// </summary>
    public bool IsNeedUpdate(ResType type) =>
        ResDownInfo.ContainsKey(type) || (type != ResType.MAX && type == CurDownType);

    /// <summary>Adds a pack to the queue of downloads, unless it is already in there or being downloaded.</summary>
    public void Fetch(ResType type)
    {
        if (type == CurDownType || NeedDownList.Contains(type))
            return;
        NeedDownList.Add(type);
        if (CurDownType == ResType.MAX)
            RunningClient.Current.StartInnerCoroutine(FetchAll());
    }

    /// <summary>
    /// Progress of the pack that is being downloaded, from 0 to <see cref="ShareOfDownload"/>; 0 for all other packs.
    /// </summary>
    public float DownloadProgress(ResType type)
    {
        if (type != CurDownType || m_ActiveDown is not { } download)
            return 0;
        var size = Math.Max(1, download.Files.FileList[0].ResSize);
        return download.DownloadBytes * ShareOfDownload / size;
    }

    private IEnumerable<Wait> FetchAll()
    {
        while (NeedDownList.Count > 0)
        {
            var type = NeedDownList[0];
            NeedDownList.RemoveAt(0);
            if (ResDownInfo.TryGetValue(type, out var pack))
                yield return Wait.For(Install(type, pack));
        }
    }

    /// <summary>Downloads a pack and saves it. If that fails, the player is told.</summary>
    private IEnumerable<Wait> Install(ResType type, DownResData pack)
    {
        CurDownType = type;
        var download = FTPClient.Instance.AddMultiResDownload(
            DownloadType.DOWNLOAD_MULTI_FILE,
            m_ResFtpList,
            [pack]
        );
        m_ActiveDown = download;
        if (download is not null)
            yield return Wait.For(Await(download));

        if (TakeFile(download) is not { } file)
        {
            EndDownload();
            GlobalHallUIMgr.Instance.Tip("update_error", 3);
            yield break;
        }

        GlobalHallUIMgr.Instance.Tip("MiniGameDownLoadEnd2", 2);
        var saving = Task.Run(() => ResPackFile.SaveRes(file));
        yield return Wait.For(saving);
        EndDownload();
        var isSaved = saving.GetAwaiter().GetResult();
        if (isSaved)
            MarkAsInstalled(pack);
        else
            GlobalHallUIMgr.Instance.Tip("res_save_error", 3);
    }

    /// <summary>Returns the downloaded file; null if the download couldn't begin or has failed.</summary>
    private static MultiFileOK? TakeFile(DownloadData? download)
    {
        if (download is not { IsOK: true })
            return null;
        return download.Files.TryTake(out var file) ? file : null;
    }

    /// <summary>
    /// Waits for a download, and cancels it if no data arrives for <see cref="UPDATE_RES_TIME_OUT"/> ms. Time in the
    /// server's queue doesn't count.
    /// </summary>
    private static IEnumerable<Wait> Await(DownloadData download)
    {
        var lastBytes = 0u;
        var lastTick = Utility.GetTickCount();
        while (!download.IsCompletion)
        {
            if (download.IsQueue || download.DownloadBytes != lastBytes)
            {
                lastBytes = download.DownloadBytes;
                lastTick = Utility.GetTickCount();
            }
            else if (unchecked(Utility.GetTickCount() - lastTick) > UPDATE_RES_TIME_OUT)
                download.Cancel();
            yield return Wait.EndOfFrame;
        }
    }

    private void EndDownload()
    {
        CurDownType = ResType.MAX;
        m_ActiveDown = null;
    }

    /// <summary>Removes a saved pack from the list of those that must be downloaded.</summary>
    private void MarkAsInstalled(DownResData pack)
    {
        // During the download, a still newer pack may have been published. That one stays in the list.
        var published = ResDownInfo.GetValueOrDefault(pack.ResType);
        if (published?.ResCrc == pack.ResCrc)
            ResDownInfo.Remove(pack.ResType);
    }
}
