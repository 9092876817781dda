namespace Dorvane.Client.Scene;

/// <summary>Rapid fire at one seat: how many times the normal price a shot costs, and the time that is left.</summary>
public sealed class Launcher_Crazy_CD(byte seat)
{
    private float m_SecondsLeft;

    private static ScenePlayer? PlayerAt(byte seat) => SceneRuntime.PlayerMgr?.GetPlayer(seat);

    public void PlayCD(byte multi, float cdTime)
    {
        // A multiple of 0 would make shots free.
        multi = Math.Max(multi, (byte)1);
        m_SecondsLeft = cdTime;
        SceneRuntime.LauncherCrazyRate[seat] = multi;
        PlayerAt(seat)?.Launcher.SetCrazyPriticleShow(true, multi);
    }

    public void Update(float delta)
    {
        if (m_SecondsLeft <= 0)
            return;

        m_SecondsLeft -= delta;
        if (m_SecondsLeft > 0)
            return;

        ShutDown();
        PlayerAt(seat)?.Launcher.SetCrazyPriticleShow(false, 1);
    }

    public void ShutDown()
    {
        m_SecondsLeft = 0;
        SceneRuntime.LauncherCrazyRate[seat] = 1;
    }
}
