/*
 * Runs as a state machine, one step per call of Update: wait for the proxy search, request the
 * version file, wait for it, then fetch the packs it lists and hand their files to a saver.
 * ParseVersion chooses the way on: straight to completion, to the packs, or to a state that Update
 * doesn't handle, where the client stays until the player answers the offer of a new client.
 * ActiveDown holds the running request for both downloads, and a null there tells the pack state
 * that it has to request or finish. Init must have returned true before Update is called, since it
 * creates the saver.
 */
using System.Xml;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Platform;
using Dorvane.Client.Resources;
using Dorvane.Client.Resources.Packs;
using static Dorvane.Client.App.UpdateState;

namespace Dorvane.Client.App;

/// <summary>
/// The state that downloads the version file and the packs that have changed, and goes on when all packs are saved.
/// </summary>
public sealed class UpdateLogic : ILogic
{
    /// <summary>
    /// Counts failures in a row of the version file only: the first three lead to a new request,
    /// the fourth to the error. A failed pack download isn't repeated.
    /// </summary>
    private const int MAX_RETRY_COUNT = 3;
    /// <summary>
    /// In milliseconds, so 5 minutes. Arriving data doesn't extend it: outside the queue, the whole
    /// version file has to come within this time.
    /// </summary>
    private const uint UPDATE_VERSION_TIME_OUT = 300_000;
    /// <summary>
    /// Also 5 minutes, but counted from the last change in the number of bytes, so a slow download
    /// may take longer as long as it moves.
    /// </summary>
    private const uint UPDATE_RES_TIME_OUT = 300_000;

    /// <summary>Network (ISP) number of the download server, since the version file doesn't contain one.</summary>
    private const byte RunFtpNetwork = 1;

    /// <summary>
    /// Before the packs are listed, 0 / 0.00001 gives 0 instead of NaN. With a total of 1,000,000
    /// bytes the addend is lost in rounding, so a full download gives exactly 1.
    /// </summary>
    private const float AvoidsDivisionByZero = 0.00001f;

    /// <summary>
    /// Filled by ListPacks and emptied once the packs are requested. An empty list in the pack
    /// state therefore means that the work is done.
    /// </summary>
    private readonly List<DownResData> m_DownList = [];
    private UpdateState m_State = UPDATE_ENUM_PROXYSERVER;
    private UpdateLogicUI? m_UpdateUI;
    private ThreadSaveFile? m_Saver;
    private int m_RetryCount;

    /// <summary>Time of the last progress, from which the timeouts are counted.</summary>
    private uint m_ProgressTick;

    /// <summary>
    /// Stays 0 if no pack is needed, which lets the final state pass without waiting for a save.
    /// </summary>
    private int m_ExpectedFileCount;
    /// <summary>
    /// Bytes of the running pack request. They move to m_FinishedBytes when it ends, so that the
    /// progress doesn't count them twice.
    /// </summary>
    private uint m_ActiveBytes;
    private uint m_FinishedBytes;
    private uint m_TotalBytes;

    /// <summary>
    /// Cleared when the version file has arrived or failed, and when the packs are complete.
    /// </summary>
    public DownloadData? ActiveDown { get; private set; }

    /// <summary>Downloaded fraction of the packs, 0 to 1.</summary>
    public float DownloadProgress => (m_ActiveBytes + m_FinishedBytes) / (m_TotalBytes + AvoidsDivisionByZero);

    /// <summary>
    /// Needs the UI object of this state, as the cast throws for any other. If the resource folder
    /// is missing, it returns false and leaves the saver null.
    /// </summary>
    public bool Init(ILogicUI logicUI, object? obj)
    {
        m_UpdateUI = (UpdateLogicUI)logicUI;
        if (!RuntimeInfo.Instance.CheckResDirExists())
        {
            NativeInterface.ShowMsg("start_error", 100, bclose: false, bblock: true);
            LogMgr.Log("start_error");
            return false;
        }
        m_Saver = new();
        return true;
    }

    public void Update(float delta)
    {
        // Checked before the states, so that a failed save never leads on to the next logic.
        if (m_Saver!.IsFailed)
        {
            ShowErrorAndExit("res_save_error", 109);
            return;
        }
        // Has to run before the switch: it restarts the timeout for a queued download, which the
        // switch then tests.
        if (ActiveDown is { } download)
            ShowQueue(download);

        switch (m_State)
        {
            case UPDATE_ENUM_PROXYSERVER:
                if (HostNames.Instance.EnumBestProxyCompleted)
                    m_State = UPDATE_INIT;
                break;
            case UPDATE_INIT:
                FetchVersion();
                break;
            case UPDATE_DOWNLOAD_VERSION:
                WaitForVersion();
                break;
            case UPDATE_DOWNLOAD_RES:
                if (ActiveDown is null)
                    FetchPacks();
                else
                    WaitForPacks(ActiveDown);
                break;
            case UPDATE_COMPLETE:
                // The download may end before the last file is written, so this waits until as
                // many packs are saved as were requested.
                if (m_ExpectedFileCount == m_Saver.SaveCount)
                    LogicManager.Instance.Forward(null);
                break;
        }
    }

    /// <summary>Cancels the download. Packs that have already arrived are still saved.</summary>
    public void Shutdown()
    {
        ActiveDown?.Cancel();
        m_Saver?.Dispose();
    }

    /// <summary>Reads the version file and decides on the next step. Returns false if the file is invalid.</summary>
    public bool ParseVersion(byte[] xml)
    {
        try
        {
            var file = new ServerVersionFile(xml);
            file.Apply();
            // The default outcome. The steps below replace it only if a new client is required or
            // there are packs to load.
            m_State = UPDATE_COMPLETE;
            var mustInstall = OfferNewClient(file);
            if (mustInstall)
                m_State = UPDATE_NEW_CLIENT;
            else
                ListPacks(file);
            return true;
        }
        catch (Exception fault) when (fault is XmlException or ConfigFault)
        {
            LogMgr.Log(fault.Message);
            return false;
        }
    }

    private static void ShowErrorAndExit(string text, ushort code)
    {
        LogMgr.Log(text);
        NativeInterface.ShowMsgAndExit(text, code);
    }

    /// <summary>Offers a newer client, if there is one. Returns true if the player must install it.</summary>
    private static bool OfferNewClient(ServerVersionFile file)
    {
        var setting = ServerSetting.Instance;
        // True only if the client is ahead of the version file; an equal version gives false and
        // also ends the method below.
        setting.InAppReview = setting.AppVersion > file.Version;
        if (setting.AppVersion >= file.Version)
            return false;

        setting.ShowKeFu = true;
        // With a minimum of 4 and a newest version of 6, a client at 3 is forced and one at 5 may
        // skip. For the latter the method returns false, and the packs are loaded while the
        // question is open.
        var isForced = setting.AppVersion < file.MinVersion;
        var (key, kind) = isForced
            ? ("need_ver_update", MssageType.ForceUpdate)
            : ("force_update_or_skip_update", MssageType.ForceUpdateOrSkipUpdate);
        var text = StringTable.Instance.GetString(key, file.VersionText);
        // The message table splits this text at the bar into the question and the address to open.
        GlobalEffectMgr.Instance.ShowMessageBox($"{text}|{setting.Download}", kind, roomId: 0, exData: 0);
        return isForced;
    }

    private void ShowQueue(DownloadData download)
    {
        // Once data arrives, the player sees the progress instead of a queue position, even if some connections are
        // still queued.
        var showsPosition = download.IsQueue && download.DownloadBytes == 0;
        m_UpdateUI!.SetIsQueue(showsPosition, download.Type == DownloadType.DOWNLOAD_CHECK_VER);
        // Time in the queue doesn't count towards the timeout.
        if (download.IsQueue)
            m_ProgressTick = Utility.GetTickCount();
    }

    private void ListPacks(ServerVersionFile file)
    {
        if (ServerSetting.Instance.ResVersion >= file.ResVersion)
        {
            ResManager.Instance.DeleteHallRes();
            return;
        }
        ServerSetting.Instance.ResVersion = file.ResVersion;
        m_DownList.AddRange(file.NewPacks(ResType.HotFixRes));
        m_TotalBytes = (uint)m_DownList.Sum(pack => pack.ResSize);
        // A newer resource version without packs of this type leaves the state at completion.
        if (m_DownList.Count > 0)
            m_State = UPDATE_DOWNLOAD_RES;
    }

    private void FetchVersion()
    {
        // Gives each new attempt the full time.
        m_ProgressTick = Utility.GetTickCount();
        var url = RuntimeInfo.Instance.GetFTPVersionURL();
        ActiveDown = FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_CHECK_VER, url);
        m_State = UPDATE_DOWNLOAD_VERSION;
    }

    private void WaitForVersion()
    {
        if (ActiveDown is { IsOK: true })
        {
            var xml = ActiveDown.Bytes!;
            ActiveDown = null;
            m_RetryCount = 0;
            MiniGameUpdate.Instance.ParseVersion(xml);
            if (!ParseVersion(xml))
                ShowErrorAndExit("update_error", 101);
        }
        else if (ActiveDown is null or { HasError: true })
        {
            // A request that could not be created counts as a failed attempt too. Going back to
            // UPDATE_INIT makes the next Update ask again.
            ActiveDown = null;
            m_State = UPDATE_INIT;
            m_RetryCount++;
            if (m_RetryCount > MAX_RETRY_COUNT)
                ShowErrorAndExit("res_connect_error", 102);
        }
        else if (HasTimedOut(UPDATE_VERSION_TIME_OUT))
        {
            ShowErrorAndExit("res_connect_error", 103);
        }
    }

    private void FetchPacks()
    {
        // Reached a second time after the packs have arrived, because WaitForPacks only clears
        // ActiveDown and leaves the state as it is.
        if (m_DownList.Count == 0)
        {
            m_State = UPDATE_COMPLETE;
            return;
        }
        m_ProgressTick = Utility.GetTickCount();
        m_UpdateUI!.BeginDown();
        var host = FTPClient.HostOf(ServerSetting.Instance.RunFtp);
        LogMgr.Log("runFtp:" + host);
        if (host is not null)
        {
            var server = new ServerIPData { IP = host, Port = ServerSetting.Instance.RunFtpPort, ISP = RunFtpNetwork };
            ActiveDown = FTPClient.Instance.AddMultiResDownload(
                DownloadType.DOWNLOAD_MULTI_FILE, [server], [.. m_DownList]
            );
        }
        // Still null if the setting yields no host or the request was not accepted.
        if (ActiveDown is null)
        {
            ShowErrorAndExit("update_error", 105);
            return;
        }
        // Must be read before Clear. The request has its own copy of the list, so clearing doesn't
        // affect it.
        m_ExpectedFileCount = m_DownList.Count;
        m_DownList.Clear();
    }

    private void WaitForPacks(DownloadData download)
    {
        // Asked before the files are saved: in the meantime, the download thread may add the last one and end.
        var isOK = download.IsOK;
        m_Saver!.SaveDownloadData(download.Files);
        if (isOK)
        {
            m_FinishedBytes += download.DownloadBytes;
            m_ActiveBytes = 0;
            ActiveDown = null;
        }
        else if (download.HasError)
        {
            ShowErrorAndExit("update_error", 105);
        }
        else if (download.DownloadBytes != m_ActiveBytes)
        {
            m_ActiveBytes = download.DownloadBytes;
            m_ProgressTick = Utility.GetTickCount();
        }
        else if (HasTimedOut(UPDATE_RES_TIME_OUT))
        {
            ShowErrorAndExit("update_error", 106);
        }
    }

    /// <summary>
    /// The tick counter wraps at 32 bits, and the unchecked difference stays right across that:
    /// from 4,294,967,000 to 200 it gives 496.
    /// </summary>
    private bool HasTimedOut(uint milliseconds) => unchecked(Utility.GetTickCount() - m_ProgressTick) > milliseconds;
}
