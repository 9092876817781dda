using Dorvane.Client.App;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Window;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Desktop.Robot;

/// <summary>A round played by a robot. Its pictures lie in a folder beside the player's files; a window that shows nothing, or a reported fault, fails it.</summary>
internal sealed class ScriptedRound
{
    private readonly GameWindow m_Window;
    private readonly DesktopHost m_Host;
    private readonly Robot m_Robot;
    private readonly string m_Folder;
    private bool m_IsBroken;

    public ScriptedRound(string script, GameWindow window, GlCanvas canvas, DesktopHost host)
    {
        (m_Window, m_Host) = (window, host);
        m_Folder = Directory.CreateDirectory(Path.Combine(host.Device.DataFolder, "pictures")).FullName;
        m_Robot = new(File.ReadAllLines(script), new SystemHands(window), TakePicture, host.Log);
        host.Log("The pictures of this round go to " + m_Folder);
    }

    public bool? Result => m_IsBroken || ReportException.Instance.Count > 0 ? false : m_Robot.Result;

    public void Step(Stage stage, TimeSpan frame) => m_Robot.Step(stage, frame);

    private void TakePicture(string name)
    {
        using var picture = m_Window.Read();
        Screenshot.Save(picture, Path.Combine(m_Folder, name + ".png"));

        var colours = new HashSet<uint>();
        for (var i = 0; i < 64 * 64; i++)
            colours.Add((uint)picture.GetPixel(i % 64 * picture.Width / 64, i / 64 * picture.Height / 64));
        if (colours.Count > 8)
            return;
        m_Host.Log($"robot: the picture \"{name}\" shows next to nothing.");
        m_IsBroken = true;
    }
}
