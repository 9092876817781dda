using System.Runtime.InteropServices;
using Dorvane.Desktop.Window;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using static SDL.SDL3;

namespace Dorvane.Desktop;

public sealed unsafe class DesktopDevice(GameWindow window, string dataFolder, IPreferences preferences) : IDevice
{
    private const string IdKey = "installation";
    private const string English = "English";
    private const string Chinese = "ChineseSimplified";

    private readonly Queue<(Box Part, TaskCompletionSource<byte[]?> Taken)> m_Wanted = [];

    public string Id => preferences.Get(IdKey) ?? NewId();

    public string Language { get; } = SystemLanguage();

    public string DataFolder => dataFolder;

    public (int Width, int Height) Screen => (window.Width, window.Height);

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool CopyPicture(byte[] file) => PictureClipboard.Put(file);

    public Task<byte[]?> Capture(Box part)
    {
        var taken = new TaskCompletionSource<byte[]?>();
        m_Wanted.Enqueue((part, taken));
        return taken.Task;
    }

    /// <summary>
    /// Completes the waiting <see cref="Capture"/> calls. Called when a frame has been drawn but isn't shown yet.
    /// </summary>
    public void TakePictures()
    {
        while (m_Wanted.TryDequeue(out var wanted))
            wanted.Taken.SetResult(window.Cut(wanted.Part));
    }

    /// <summary>Opens a web address in the browser. The system gets it as a URL, never through a shell.</summary>
    public bool Browse(string address) => WebAddress.TryRead(address, out var uri) && SDL_OpenURL(uri.AbsoluteUri);

    public Task<string?> ChoosePicture() => PictureDialog.Show(window);

    public void KeepAwake(bool awake) => window.KeepsAwake = awake;

    private string NewId()
    {
        var id = Guid.NewGuid().ToString("N");
        preferences.Set(IdKey, id);
        return id;
    }

    private static string SystemLanguage()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales is null)
            return English;
        try
        {
            if (count < 1)
                return English;
            var code = Marshal.PtrToStringUTF8((nint)locales[0]->language);
            // The game has two languages. Players of all others get English, which more of them can read.
            return code == "zh" ? Chinese : English;
        }
        finally
        {
            SDL_free(locales);
        }
    }
}
