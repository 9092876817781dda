namespace Dorvane.Client.Core;

/// <summary>What this program is to the servers, where it keeps its files, and what they are called.</summary>
public sealed class RuntimeInfo : Singleton<RuntimeInfo>
{
    /// <summary>Servers know the packs and version files by this word, whatever the machine.</summary>
    private const string Platform = "Android";

    private static readonly string[] m_Folders = ["data", "images", "chat"];

    public string LocalDir { get; private set; } = "";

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
            LocalFile.MakeFolder(LocalDir);
            foreach (var folder in m_Folders)
                LocalFile.MakeFolder(Path.Combine(LocalDir, folder));
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log("No place for local files: " + fault.Message);
            return false;
        }
    }

    public string GetPlatformString() => Platform;

    /// <summary>The same as a number.</summary>
    public byte GetPlatform() => 1;

    public string GetResPersistentPath(ResType res) => GetLocalPath($"{Platform}_{res}.dat");

    public string GetLocalPath(string fileName) => $"{LocalDir}/data/{fileName}";

    public string GetLocalChatPath(string fileName) => $"{LocalDir}/chat/{fileName}";

    public string GetLocalImagePath(string fileName) => $"{LocalDir}/images/{fileName}";

    public IReadOnlyList<string> GetLocalFiles() => Directory.Exists($"{LocalDir}/data") ? Directory.GetFiles($"{LocalDir}/data") : [];

    public void SaveLocalFile(string fileName, ReadOnlySpan<byte> data) => LocalFile.Write(GetLocalPath(fileName), data);

    public byte[]? GetLocalFile(string fileName) => LocalFile.Read(GetLocalPath(fileName));

    public void DeleteLocalFile(string fileName) => File.Delete(GetLocalPath(fileName));

    public void SaveLocalChatFile(string fileName, ReadOnlySpan<byte> data) => LocalFile.Write(GetLocalChatPath(fileName), data);

    public byte[]? GetLocalChatFile(string fileName) => LocalFile.Read(GetLocalChatPath(fileName));

    public void DeleteLocalChatFile(string fileName) => File.Delete(GetLocalChatPath(fileName));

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
