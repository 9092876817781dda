using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

/// <summary>
/// A device for tests: it only records what the client asks for. Its data folder is a temporary one, created on first
/// use.
/// </summary>
public sealed class HeadlessDevice : IDevice, IDisposable
{
    private string? m_Folder;

    public string Id { get; set; } = "test-device";

    public string Language { get; set; } = "English";

    public string DataFolder => m_Folder ??= Directory.CreateTempSubdirectory("dorvane-").FullName;

    public (int Width, int Height) Screen { get; set; } = (1280, 720);

    public string Clipboard
    {
        get;
        set => field = IsClipboardHeld ? field : value;
    } = "";

    /// <summary>Simulates that another program blocks the clipboard: nothing can be copied to it.</summary>
    public bool IsClipboardHeld { get; set; }

    public byte[]? CopiedPicture { get; private set; }

    /// <summary>The PNG file that <see cref="Capture"/> returns; null for none.</summary>
    public byte[]? Sight { get; set; }

    public List<string> Browsed { get; } = [];

    public bool CopyPicture(byte[] file)
    {
        if (IsClipboardHeld)
            return false;
        CopiedPicture = file;
        return true;
    }

    public Task<byte[]?> Capture(Box part) => Task.FromResult(Sight);

    public bool Browse(string address)
    {
        if (!WebAddress.TryRead(address, out var uri))
            return false;
        Browsed.Add(uri.AbsoluteUri);
        return true;
    }

    public Task<string?> ChoosePicture() => Task.FromResult<string?>(null);

    public void KeepAwake(bool awake) { }

    public void Dispose()
    {
        if (m_Folder is not null)
            Directory.Delete(m_Folder, recursive: true);
        m_Folder = null;
    }
}
