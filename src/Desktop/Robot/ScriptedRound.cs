using Dorvane.Client.Net;
using Dorvane.Client.Player;
using Dorvane.Desktop.Drawing;
using Dorvane.Desktop.Window;
using Dorvane.Engine.Scene;
using Dorvane.LocalHall;

namespace Dorvane.Desktop.Robot;

/// <summary>A round played by a robot. Its pictures lie in a folder beside the player's files; a window that shows nothing, or a reported fault, fails it.</summary>
internal sealed class ScriptedRound
{
    private readonly GameWindow m_Window;
    private readonly DesktopHost m_Host;
    private readonly Robot m_Robot;
    private readonly string m_Folder;
    private readonly List<double> m_Frames = [];
    private bool m_IsBroken;
    private Task? m_Asked;
    private uint? m_Book;

    public ScriptedRound(string script, GameWindow window, GlCanvas canvas, DesktopHost host, LocalServers servers)
    {
        (m_Window, m_Host) = (window, host);
        m_Folder = Directory.CreateDirectory(Path.Combine(host.Device.DataFolder, "pictures")).FullName;
        m_Robot = new(File.ReadAllLines(script), new SystemHands(window), () => AreBooksEqual(servers.Hall), TakePicture, host.Log);
        host.Log("The pictures of this round go to " + m_Folder);
    }

    public bool? Result => m_IsBroken || ReportException.Instance.Count > 0 ? false : m_Robot.Result;

    public void Step(Stage stage, TimeSpan frame)
    {
        m_Frames.Add(frame.TotalMilliseconds);
        m_Robot.Step(stage, frame);
    }

    /// <summary>What still flies to the player is in the book already.</summary>
    private bool AreBooksEqual(Hall? hall)
    {
        var me = PlayerRole.Instance.RoleMe;
        if (m_Asked is not { IsCompleted: false })
            m_Asked = hall?.Do(() => m_Book = hall.Accounts.Find(me.GetUserID())?.Role.dwGlobeNum);
        return m_Book == me.GetGlobel();
    }

    private void TakePicture(string name)
    {
        TellPace();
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

    /// <summary>How smoothly the game ran since the last picture, whose own saving is left out.</summary>
    private void TellPace()
    {
        var frames = m_Frames.Skip(1).Order().ToArray();
        m_Frames.Clear();
        if (frames.Length > 0)
            m_Host.Log($"robot: {1000 / frames.Average():0} frames a second, 99 of 100 within {frames[frames.Length * 99 / 100]:0} ms, the longest {frames[^1]:0} ms");
    }
}
