using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Runner;

/// <summary>A run: how far it has led, how fast it is, and when it is over.</summary>
public sealed class SkellanManager
{
    private const float DyingSeconds = 1;

    private readonly tagSkellanConfig m_Config;
    private readonly SkellanPlayer m_Player;
    private float m_Distance;
    private float m_AllTime;
    private float m_Dying;

    public SkellanManager(tagSkellanConfig config, SkellanPlayer player)
    {
        (m_Config, m_Player) = (config, player);
        player.Touched += DamageEffect;
    }

    /// <summary>The figure has hit something. The run ends a second later.</summary>
    public event Action? Hit;

    /// <summary>The run is over, by a hit or because the player leaves: the hall waits for its report.</summary>
    public event Action? Over;

    /// <summary>Nothing moves.</summary>
    public bool IsPause { get; private set; } = true;

    /// <summary>Whole metres.</summary>
    public uint CurScore { get; private set; }

    /// <summary>How often all layers have become faster.</summary>
    public uint LastChangeSpeedRate { get; private set; }

    public bool IsRunning { get; private set; }

    public bool IsDying => m_Dying > 0;

    /// <summary>All is ready for the next run, and waits.</summary>
    public void Reset()
    {
        (m_Distance, m_AllTime, CurScore, LastChangeSpeedRate) = (0, m_Config.ChangeSpeedtime, 0, 0);
        (IsPause, IsRunning, m_Dying) = (true, false, 0);
        m_Player.ResetPlayer();
    }

    public void StartGame()
    {
        IsRunning = true;
        Resume();
    }

    public void Pause()
    {
        IsPause = true;
        m_Player.SetRigidbodyActive(false);
    }

    /// <summary>Goes on with a push. A run that is over does not.</summary>
    public void Resume()
    {
        if (!IsRunning || IsDying)
            return;
        IsPause = false;
        m_Player.SetRigidbodyActive(true);
        m_Player.OnJump();
    }

    /// <summary>Ends the run under way, if there is one.</summary>
    public void StopGame()
    {
        if (!IsRunning)
            return;
        (IsRunning, m_Dying) = (false, 0);
        Over?.Invoke();
    }

    public void Update(float delta)
    {
        if (IsDying && (m_Dying -= delta) <= 0)
        {
            m_Player.ResetPlayer();
            StopGame();
        }
        if (IsPause)
        {
            m_Player.ForgetTouches();
            return;
        }

        m_AllTime -= delta;
        if (m_AllTime < 0)
        {
            m_AllTime = m_Config.ChangeSpeedtime;
            LastChangeSpeedRate++;
        }
        m_Distance += delta * (m_Config.ChangeSpeedAdd * LastChangeSpeedRate + m_Config.GetFirstSpeed()) * m_Config.DistanceRate;
        CurScore = (uint)m_Distance;
        m_Player.UpdateMovement(delta);
    }

    /// <summary>Only a run under way can end.</summary>
    private void DamageEffect()
    {
        if (!IsRunning || IsDying)
            return;
        Pause();
        m_Dying = DyingSeconds;
        Hit?.Invoke();
    }
}
