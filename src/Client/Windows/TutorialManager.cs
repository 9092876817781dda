using static Dorvane.Client.Windows.ETutorialStep;

namespace Dorvane.Client.Windows;

/// <summary>Leads a newcomer by the hand, from the lobby to his first catch and his first red packet. A step waits until he is where it belongs.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    private readonly Tutorial m_Tutorial = new();
    private ETutorialStep m_CurStep = ETutorialStep.Skip;
    private ETutorialStep m_NextStep = ETutorialStep.Skip;

    /// <summary>Where the player is. Whoever comes back to the log-on screen may be somebody else.</summary>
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

    /// <summary>Nobody is being led.</summary>
    public bool HasFinish => m_CurStep == ETutorialStep.Skip;

    /// <summary>What he is being told just now.</summary>
    public ETutorialStep? ShownStep => m_Tutorial.IsShow() ? m_CurStep : null;

    public bool Init()
    {
        curScene = ETutorialScene.Logon;
        return true;
    }

    /// <summary>From the first step on.</summary>
    public void Begin() => (m_CurStep, m_NextStep) = (Register, ETutorialStep.Begin);

    /// <summary>The player goes on by himself where he was to be shown the way. Wherever else he does so, it says nothing about what he has learnt.</summary>
    public void NextStep()
    {
        if (ShownStep is EnterRoomList or EnterRoom)
            GoOn();
    }

    /// <summary>He has done what a step wanted him to. Only the one before his eyes counts.</summary>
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
        m_CurStep = m_NextStep = ETutorialStep.Skip;
        if (curScene == ETutorialScene.Hall)
            News.Instance.Tell(new TutorialEnded());
    }

    public void Update(float delta)
    {
        if (HasFinish)
            return;
        if (m_NextStep != m_CurStep && m_NextStep <= End && IsHere(m_NextStep))
            m_Tutorial.ShowTutorial(m_CurStep = m_NextStep);
        // Who has come so far and is back in the lobby has seen what there is.
        if (curScene == ETutorialScene.Hall && m_CurStep >= UpgradeRate)
            Skip();
        // The packet may close again while he still reads of it.
        else if (!m_Tutorial.Update(delta, m_CurStep <= EnterRoom == (curScene == ETutorialScene.Hall)))
            GoOn();
    }

    internal void GoOn()
    {
        m_Tutorial.ShutDown();
        m_NextStep++;
    }

    /// <summary>A full packet doesn't keep him from learning to shoot. The last word comes when it has run empty, and its cards are gone.</summary>
    private bool IsHere(ETutorialStep step) => step switch
    {
        <= EnterRoom => curScene == ETutorialScene.Hall,
        <= UpgradeRate => curScene is ETutorialScene.Game or ETutorialScene.Lottery,
        End => curScene == ETutorialScene.Game && !WndManager.Instance.HasTopWnd,
        _ => curScene == ETutorialScene.Lottery,
    };
}
