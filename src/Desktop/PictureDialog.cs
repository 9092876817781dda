using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dorvane.Desktop.Window;
using SDL;
using static SDL.SDL3;

namespace Dorvane.Desktop;

/// <summary>The system's dialog for choosing a picture file.</summary>
internal static unsafe class PictureDialog
{
    private static readonly byte* m_Name = (byte*)Marshal.StringToCoTaskMemUTF8("Pictures");
    private static readonly byte* m_Endings = (byte*)Marshal.StringToCoTaskMemUTF8("png;jpg;jpeg;webp");

    // Never freed, since the system reads the filter until the dialog is closed.
    private static readonly SDL_DialogFileFilter* m_Filter = MakeFilter();

    /// <summary>
    /// Shows the dialog and returns the path of the chosen file; null if the player chose none, or if the system has no
    /// such dialog.
    /// </summary>
    public static Task<string?> Show(GameWindow window)
    {
        var choice = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        var handle = GCHandle.Alloc(choice);
        SDL_ShowOpenFileDialog(&Chosen, GCHandle.ToIntPtr(handle), window.Handle, m_Filter, 1, (byte*)null, false);
        return choice.Task;
    }

    private static SDL_DialogFileFilter* MakeFilter()
    {
        var filter = (SDL_DialogFileFilter*)NativeMemory.AllocZeroed((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = m_Name;
        filter->pattern = m_Endings;
        return filter;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Chosen(nint user, byte** files, int _)
    {
        var handle = GCHandle.FromIntPtr(user);
        var choice = (TaskCompletionSource<string?>)handle.Target!;
        handle.Free();
        // There is no list if the dialog failed, and an empty one, ended by null, if the player chose nothing.
        var chosen = files is null ? null : Marshal.PtrToStringUTF8((nint)files[0]);
        choice.SetResult(chosen);
    }
}
