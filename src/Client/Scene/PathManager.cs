using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>Reads the file with the paths of all fish, on a thread of its own while the client starts.</summary>
public sealed class PathManager : Singleton<PathManager>
{
    private volatile bool m_InitOK;
    private volatile bool m_HasFailed;

    /// <summary>The paths. Empty until <see cref="IsInitOK"/> is true.</summary>
    public FishPathFile File { get; } = new();

    public bool IsInitOK => m_InitOK;

    /// <summary>True if the file is missing or can't be read. No fish room can be played then.</summary>
    public bool HasFailed => m_HasFailed;

    public bool Init()
    {
        var asset = ResManager.Instance.LoadObject<TextAsset>("NewFishData", "PathRes/", ResType.PathRes);
        m_HasFailed = asset is null;
        if (asset is null)
            return false;

        var reader = new Thread(() => Read(asset.Bytes)) { IsBackground = true, Name = "Fish paths" };
        reader.Start();
        return true;
    }

    private void Read(byte[] bytes)
    {
        try
        {
            using var file = new BinaryReader(new MemoryStream(bytes));
            if (!File.Read(file))
                LogMgr.Log("路径文件结束不正确.");
            m_InitOK = true;
        }
        catch (Exception fault)
        {
            // An exception that nobody catches on this thread would end the process.
            LogMgr.Log("The fish paths cannot be read: " + fault.Message);
            m_HasFailed = true;
        }
    }
}
