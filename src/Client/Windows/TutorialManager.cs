using static Dorvane.Client.Windows.ETutorialStep;

namespace Dorvane.Client.Windows;

/// <summary>
/// The tutorial for new players, from the lobby to the first catch and the first red packet. Each step waits until the
/// player is on its screen.
/// </summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    private readonly Tutorial m_Tutorial = new();
    private ETutorialStep m_CurStep = ETutorialStep.Skip;
    private ETutorialStep m_NextStep = ETutorialStep.Skip;

    /// <summary>
    /// The screen that the player is on. The log-on screen ends the tutorial, since the next player may be another one.
    /// </summary>
    public ETutorialScene curScene
    {
        get;
        set
        {
            field = value;
            if (value == ETutorialScene.Logon)
                Skip();
        }
    }

    /// <summary>True if no tutorial is running.</summary>
    public bool HasFinish => m_CurStep == ETutorialStep.Skip;

    /// <summary>
    /// The step whose window is open, even if the step itself is hidden at the moment; null if there is none.
    /// </summary>
    public ETutorialStep? ShownStep => m_Tutorial.IsShow() ? m_CurStep : null;

    public bool Init()
    {
        curScene = ETutorialScene.Logon;
        return true;
    }

    /// <summary>Starts the tutorial at its first step.</summary>
    public void Begin()
    {
        m_CurStep = Register;
        m_NextStep = ETutorialStep.Begin;
    }

    /// <summary>
    /// Called when the player opens the list of rooms or a room. Ends the step that shows him how, if it is still open;
    /// other steps go on.
    /// </summary>
    public void NextStep()
    {
        if (ShownStep is EnterRoomList or EnterRoom)
            GoOn();
    }

    /// <summary>
    /// Called when the player has done what <paramref name="step"/> teaches. Ignored unless it is the
    /// <see cref="ShownStep"/>.
    /// </summary>
    public void Finish(ETutorialStep step)
    {
        if (ShownStep == step)
            GoOn();
    }

    public void Skip()
    {
        m_Tutorial.ShutDown();
        if (HasFinish)
            return;
        m_CurStep = ETutorialStep.Skip;
        m_NextStep = ETutorialStep.Skip;
        if (curScene == ETutorialScene.Hall)
            News.Instance.Tell(new TutorialEnded());
    }

    public void Update(float delta)
    {
        if (HasFinish)
            return;
        var isNextDue = m_NextStep != m_CurStep && m_NextStep <= End;
        if (isNextDue && IsHere(m_NextStep))
        {
            m_CurStep = m_NextStep;
            m_Tutorial.ShowTutorial(m_CurStep);
        }
        // A player who has come as far as UpgradeRate and is back in the lobby has seen enough.
        var isInLobby = curScene == ETutorialScene.Hall;
        if (isInLobby && m_CurStep >= UpgradeRate)
        {
            Skip();
            return;
        }
        // An open step of the lobby is visible in the lobby, any other one in every fish room. It stays visible there
        // even if IsHere is no longer true: the red packet may close again while the player still reads about it.
        var isLobbyStep = m_CurStep <= EnterRoom;
        var isOnItsScreen = isLobbyStep ? isInLobby : !isInLobby;
        m_Tutorial.Update(delta, isOnItsScreen);
        if (m_Tutorial.IsStuck)
            GoOn();
    }

    internal void GoOn()
    {
        m_Tutorial.ShutDown();
        m_NextStep++;
    }

    /// <summary>
    /// True if a step can be shown on the current screen. The steps about the cannon are also shown while the red
    /// packet is full. The last step waits until the packet is empty again and no pop-up is open.
    /// </summary>
    private bool IsHere(ETutorialStep step) =>
        step switch
        {
            <= EnterRoom => curScene == ETutorialScene.Hall,
            <= UpgradeRate => curScene is ETutorialScene.Game or ETutorialScene.Lottery,
            End => curScene == ETutorialScene.Game && !WndManager.Instance.HasTopWnd,
            _ => curScene == ETutorialScene.Lottery,
        };
}
