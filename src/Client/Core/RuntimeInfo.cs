using System.Collections.Concurrent;

namespace Dorvane.Client.Core;

/// <summary>How the program identifies itself to the servers, and where it keeps its local files.</summary>
public sealed class RuntimeInfo : Singleton<RuntimeInfo>
{
    /// <summary>
    /// The platform in the names of resource packs and version files. Servers only know this one, so it is the same on
    /// every machine.
    /// </summary>
    private const string Platform = "Android";

    private static readonly string[] m_Folders = ["data", "images", "chat"];

    public string LocalDir { get; private set; } = "";

    /// <summary>
    /// Paths of files that couldn't be read, or not completely. Before the game writes such a file again, it renames
    /// the old one to keep it.
    /// </summary>
    internal ConcurrentDictionary<string, bool> Unread { get; } = [];

    /// <summary>True once a file couldn't be written.</summary>
    public bool HasUnsaved { get; internal set; }

    public uint AppVersion { get; set; }

    /// <summary>The package name under which the program is published.</summary>
    public string PackageName { get; set; } = "";

    /// <summary>The service through which players log on and pay.</summary>
    public SdkType SdkType { get; set; }

    public void GlobalInit()
    {
        LocalDir = RunningClient.Current.Host.Device.DataFolder;
        CheckResDirExists();
    }

    /// <summary>Creates the folders for local files if they are missing. False if that fails.</summary>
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

    /// <summary>Creates the subfolders for a player's files.</summary>
    public static void MakeFolders(string folder)
    {
        foreach (var part in m_Folders)
            LocalFile.MakeFolder(Path.Combine(folder, part));
    }

    public string GetPlatformString() => Platform;

    /// <summary>The number by which servers know the platform.</summary>
    public byte GetPlatform() => 1;

    public string GetResPersistentPath(ResType res) => GetLocalPath($"{Platform}_{res}.dat");

    public string GetLocalPath(string fileName) => $"{LocalDir}/data/{fileName}";

    public string GetLocalChatPath(string fileName) => $"{LocalDir}/chat/{fileName}";

    public string GetLocalImagePath(string fileName) => $"{LocalDir}/images/{fileName}";

    /// <summary>The paths of the files in the data folder; empty if the folder can't be read.</summary>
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

    /// <summary>Writes a file in the data folder. If that fails, logs the reason and returns false.</summary>
    public bool SaveLocalFile(string fileName, ReadOnlySpan<byte> data) =>
        LocalFile.TryWrite(GetLocalPath(fileName), data);

    /// <summary>The content of a file in the data folder; null if it is missing, empty or can't be read.</summary>
    public byte[]? GetLocalFile(string fileName) => LocalFile.TryRead(GetLocalPath(fileName));

    public void DeleteLocalFile(string fileName) => LocalFile.TryDelete(GetLocalPath(fileName));

    public bool SaveLocalChatFile(string fileName, ReadOnlySpan<byte> data) =>
        LocalFile.TryWrite(GetLocalChatPath(fileName), data);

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
