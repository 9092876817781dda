using System.Collections.Concurrent;

namespace Dorvane.Client.Core;

/// <summary>What this program is to the servers, where it keeps its files, and what they are called.</summary>
public sealed class RuntimeInfo : Singleton<RuntimeInfo>
{
    /// <summary>Servers know the packs and version files by this word, whatever the machine.</summary>
    private const string Platform = "Android";

    private static readonly string[] m_Folders = ["data", "images", "chat"];

    public string LocalDir { get; private set; } = "";

    /// <summary>Files that are there and could not be read: they move aside before something takes their place.</summary>
    internal ConcurrentDictionary<string, bool> Unread { get; } = [];

    /// <summary>Something could not be written.</summary>
    public bool HasUnsaved { get; internal set; }

    public uint AppVersion { get; set; }

    /// <summary>The name under which it is published.</summary>
    public string PackageName { get; set; } = "";

    /// <summary>Whose service logs its players on and takes their money.</summary>
    public SdkType SdkType { get; set; }

    public void GlobalInit()
    {
        LocalDir = RunningClient.Current.Host.Device.DataFolder;
        CheckResDirExists();
    }

    /// <summary>False when the folder cannot be made.</summary>
    public bool CheckResDirExists()
    {
        try
        {
            MakeFolders(LocalDir);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log("No place for local files: " + fault.Message);
            return false;
        }
    }

    /// <summary>Those that the files of a player lie in.</summary>
    public static void MakeFolders(string folder)
    {
        foreach (var part in m_Folders)
            LocalFile.MakeFolder(Path.Combine(folder, part));
    }

    public string GetPlatformString() => Platform;

    /// <summary>The same as a number.</summary>
    public byte GetPlatform() => 1;

    public string GetResPersistentPath(ResType res) => GetLocalPath($"{Platform}_{res}.dat");

    public string GetLocalPath(string fileName) => $"{LocalDir}/data/{fileName}";

    public string GetLocalChatPath(string fileName) => $"{LocalDir}/chat/{fileName}";

    public string GetLocalImagePath(string fileName) => $"{LocalDir}/images/{fileName}";

    /// <summary>None where the folder can't be read.</summary>
    public IReadOnlyList<string> GetLocalFiles()
    {
        try
        {
            return Directory.GetFiles($"{LocalDir}/data");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log("The local files can't be listed: " + fault.Message);
            return [];
        }
    }

    /// <summary>False, and a line in the log, where the disk is full or somebody else's.</summary>
    public bool SaveLocalFile(string fileName, ReadOnlySpan<byte> data) => LocalFile.TryWrite(GetLocalPath(fileName), data);

    /// <summary>Null where there is none, an empty one, or one that can't be read.</summary>
    public byte[]? GetLocalFile(string fileName) => LocalFile.TryRead(GetLocalPath(fileName));

    public void DeleteLocalFile(string fileName) => LocalFile.TryDelete(GetLocalPath(fileName));

    public bool SaveLocalChatFile(string fileName, ReadOnlySpan<byte> data) => LocalFile.TryWrite(GetLocalChatPath(fileName), data);

    public byte[]? GetLocalChatFile(string fileName) => LocalFile.TryRead(GetLocalChatPath(fileName));

    public void DeleteLocalChatFile(string fileName) => LocalFile.TryDelete(GetLocalChatPath(fileName));

    public string GetAccountListFileName() => "locallistdata.dat";

    public string GetAccountFileName() => "localdata.dat";

    public string GetFirstBuyBagItemFileName() => "firstbuybagitem.dat";

    public string GetVersionFileName() => "localnewver.dat";

    public string GetAudioFileName() => "localaudio.dat";

    public string GameShareMaxWin(uint myUserID) => $"sharemaxwin_{myUserID}.dat";

    public string GetChatLogFileName(uint myUserID, uint userID) => $"localchatlog_{myUserID}_{userID}";

    public string GetNewGuideFileName() => "localnewguide.dat";

    public string GetMatchGuideFileName() => "localmatchguide.dat";

    public string GetSceneMathcGideFileName() => "localscenematchguide.dat";
}
