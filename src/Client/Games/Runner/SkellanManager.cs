using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Runner;

/// <summary>The rules of a run: its distance, its speed and its end.</summary>
public sealed class SkellanManager
{
    private const float DyingSeconds = 1;

    private readonly tagSkellanConfig m_Config;
    private readonly SkellanPlayer m_Player;
    private float m_Distance;

    /// <summary>Seconds until the speed increases again.</summary>
    private float m_SecondsToSpeedUp;

    /// <summary>Seconds until the run ends after a hit; 0 if the penguin hasn't hit anything.</summary>
    private float m_DyingSecondsLeft;

    public SkellanManager(tagSkellanConfig config, SkellanPlayer player)
    {
        m_Config = config;
        m_Player = player;
        player.Touched += DamageEffect;
    }

    /// <summary>The penguin has hit something. The run ends a second later.</summary>
    public event Action? Hit;

    /// <summary>
    /// The run is over, because the penguin hit something or the player leaves. The listener reports it to the hall.
    /// </summary>
    public event Action? Over;

    /// <summary>True while nothing moves: before the start, during a pause and after a hit.</summary>
    public bool IsPause { get; private set; } = true;

    /// <summary>Distance of this run in whole metres.</summary>
    public uint CurScore { get; private set; }

    /// <summary>How many times the speed has increased during this run.</summary>
    public uint LastChangeSpeedRate { get; private set; }

    public bool IsRunning { get; private set; }

    public bool IsDying => m_DyingSecondsLeft > 0;

    /// <summary>Prepares the next run, which begins with <see cref="StartGame"/>.</summary>
    public void Reset()
    {
        m_Distance = 0;
        m_SecondsToSpeedUp = m_Config.ChangeSpeedtime;
        CurScore = 0;
        LastChangeSpeedRate = 0;
        IsPause = true;
        IsRunning = false;
        m_DyingSecondsLeft = 0;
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

    /// <summary>
    /// Continues the run and gives the penguin a push upwards. Does nothing before the run has started or after the
    /// penguin has hit something.
    /// </summary>
    public void Resume()
    {
        if (!IsRunning || IsDying)
            return;
        IsPause = false;
        m_Player.SetRigidbodyActive(true);
        m_Player.OnJump();
    }

    /// <summary>Ends the current run, if there is one.</summary>
    public void StopGame()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        m_DyingSecondsLeft = 0;
        Over?.Invoke();
    }

    public void Update(float delta)
    {
        if (IsDying)
            CountDownToEnd(delta);
        if (IsPause)
        {
            m_Player.ForgetTouches();
            return;
        }

        m_SecondsToSpeedUp -= delta;
        if (m_SecondsToSpeedUp < 0)
        {
            m_SecondsToSpeedUp = m_Config.ChangeSpeedtime;
            LastChangeSpeedRate++;
        }
        var speed = m_Config.ChangeSpeedAdd * LastChangeSpeedRate + m_Config.GetFirstSpeed();
        m_Distance += delta * speed * m_Config.DistanceRate;
        CurScore = (uint)m_Distance;
        m_Player.UpdateMovement(delta);
    }

    /// <summary>Ends the run when the second after a hit is over.</summary>
    private void CountDownToEnd(float delta)
    {
        m_DyingSecondsLeft -= delta;
        if (IsDying)
            return;
        m_Player.ResetPlayer();
        StopGame();
    }

    /// <summary>Handles a collision. Ignored unless a run is in progress.</summary>
    private void DamageEffect()
    {
        if (!IsRunning || IsDying)
            return;
        Pause();
        m_DyingSecondsLeft = DyingSeconds;
        Hit?.Invoke();
    }
}
