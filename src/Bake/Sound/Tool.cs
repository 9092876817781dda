using System.ComponentModel;
using System.Diagnostics;

namespace Dorvane.Bake.Sound;

/// <summary>Runs a program that is installed on this machine.</summary>
public static class Tool
{
    public static void Run(string name, params string[] arguments) => Run([], name, arguments);

    public static void Run(ReadOnlySpan<byte> input, string name, params string[] arguments)
    {
        using var process = Start(name, arguments);

        // Reads the errors in the background: a program whose output isn't read waits as soon as the pipe is full.
        var errors = process.StandardError.ReadToEndAsync();
        using (var stream = process.StandardInput.BaseStream)
            stream.Write(input);

        // Reads what else the program prints, for the same reason. Nobody needs it.
        process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode == 0)
            return;

        var message = errors.GetAwaiter().GetResult();
        throw new IOException($"{name} failed: {message.Trim()}");
    }

    private static Process Start(string name, string[] arguments)
    {
        var settings = new ProcessStartInfo(name, arguments)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        try
        {
            return Process.Start(settings)!;
        }
        catch (Win32Exception error)
        {
            throw new IOException(
                $"{name} is missing. On Debian: apt install fluidsynth fluid-soundfont-gm vorbis-tools",
                error
            );
        }
    }
}
