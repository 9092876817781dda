/*
 * Drives LogicManager through its states and checks in which order their logics and windows start
 * and shut down. The constructor maps the states to Logic and LogicUI, which add a line to m_Calls
 * when they start or shut down, so the tests compare plain texts. A test goes to a state with
 * GoTo, which empties that list, then asks for a switch and steps the client, since a switch is
 * spread over several frames.
 */
namespace Dorvane.Client.Tests.App;

public class LogicManagerTests : IDisposable
{
    private readonly List<string> m_Calls = [];
    private readonly TestClient m_Client;
    /// <summary>
    /// Decides what a logic's Init returns. A test replaces it to make a state fail, by false or by
    /// an exception.
    /// </summary>
    private Func<LogicType, bool> m_Inits = _ => true;

    public LogicManagerTests()
    {
        m_Client = new(() =>
        {
            for (var type = LogicType.LOGIC_UPDATE; type < LogicType.LOGIC_MAX; type++)
            {
                // The lambdas below would share the loop's own variable and see LOGIC_MAX once the
                // loop is over. The copy gives each pair its own state.
                var state = type;
                LogicFlowManager.Instance.ms_LogicMapping[(int)type] = new(
                    ResType.HallRes,
                    () => new Logic(this, state),
                    () => new LogicUI(this, state)
                );
            }
        });
        m_Client.Step();
        // Drops what the first step has recorded, so that tests see only the calls they cause.
        m_Calls.Clear();
    }

    private static LogicManager Manager => LogicManager.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_state_starts_its_logic_then_its_windows_then_itself_one_step_a_frame()
    {
        GoTo(LogicType.LOGIC_INIT);
        Manager.Forward("ticket");
        // One entry per frame. The second frame makes no call, and the check before each step
        // shows that Forward itself calls nothing.
        string[][] frames =
        [["INIT ui shuts down", "INIT shuts down"], [], ["LOGON starts with ticket"], ["LOGON ui starts with ticket"]];
        foreach (var calls in frames)
        {
            Assert.Empty(m_Calls);
            m_Client.Step();
            Assert.Equal(calls, m_Calls);
            m_Calls.Clear();
        }
        Assert.Equal(LogicType.LOGIC_LOGON, Manager.ActiveLogicType);
    }

    [Fact]
    public void Only_the_newest_of_two_switches_survives_and_the_older_cleans_up()
    {
        GoTo(LogicType.LOGIC_HALL);
        Manager.Forward("room");
        m_Client.StepUntil(() => m_Calls.Contains("SCENE starts with room"), "the scene starts");

        // SCENE's logic has started here, but its windows and the state itself would follow in
        // later frames. The log-off therefore meets a switch that is half done.
        Manager.LogOff();
        m_Client.StepUntil(() => Manager.ActiveLogicType == LogicType.LOGIC_LOGON, "the log-on is back");
        // Gives the older switch 20 more frames in which it could wrongly take over.
        m_Client.Step(20);
        Assert.Contains("SCENE shuts down", m_Calls);
        Assert.Equal(LogicType.LOGIC_LOGON, Manager.ActiveLogicType);
    }

    [Fact]
    public void A_request_that_leads_nowhere_does_not_block_a_later_log_off()
    {
        GoTo(LogicType.LOGIC_SCENE);
        Manager.Forward("nowhere");
        m_Client.Step(2);
        Assert.Equal(LogicType.LOGIC_SCENE, Manager.ActiveLogicType);

        Manager.LogOff();
        m_Client.StepUntil(() => Manager.ActiveLogicType == LogicType.LOGIC_LOGON, "the log-on is back");
        // LogOff hands true to the log-on, which is recorded as "True". A step by Forward(null)
        // would leave that place empty.
        Assert.Contains("LOGON starts with True", m_Calls);
    }

    [Fact]
    public void A_second_log_off_on_the_way_is_ignored()
    {
        GoTo(LogicType.LOGIC_HALL);
        Manager.LogOff();
        m_Client.Step();
        Manager.LogOff();
        Manager.ReturnToUpdate();
        m_Client.Step(20);
        Assert.Equal(LogicType.LOGIC_LOGON, Manager.ActiveLogicType);
        // Fails if the second LogOff starts the log-on once more, even though the state at the end
        // would be the same.
        Assert.Single(m_Calls, "LOGON starts with True");
    }

    /// <summary>The log-on screen needs the tables that are read during the start.</summary>
    [Fact]
    public void A_log_off_during_the_start_is_ignored()
    {
        GoTo(LogicType.LOGIC_HALL);
        Manager.ReturnToUpdate();
        Manager.LogOff();
        m_Client.Step(5);
        Assert.Equal(LogicType.LOGIC_UPDATE, Manager.ActiveLogicType);
        Manager.Forward(null);
        m_Client.Step(2);
        // By now Forward has led on from LOGIC_UPDATE. This log-off comes during the start as
        // well, and 40 frames later the state must still be LOGIC_INIT.
        Manager.LogOff();
        m_Client.Step(40);
        Assert.Equal(LogicType.LOGIC_INIT, Manager.ActiveLogicType);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_state_that_does_not_start_ends_with_a_message(bool throws)
    {
        GoTo(LogicType.LOGIC_LOGON);
        m_Inits = type =>
            type != LogicType.LOGIC_HALL || (throws ? throw new InvalidOperationException("broken") : false);
        Manager.Forward(null);
        m_Client.Step(20);
        // LOGIC_MAX is the end of the range and has no logic, so here it means that no state is
        // active.
        Assert.Equal(LogicType.LOGIC_MAX, Manager.ActiveLogicType);
        Assert.Contains("HALL shuts down", m_Calls);

        BlockLogic.Instance.HandleMsg();
        Assert.True(m_Client.Host.HasQuit);
    }

    /// <summary>
    /// Goes up one state at a time, as Forward(null) leads to the next value of the enum. The
    /// target must not lie before the active state, because the loop can't go back.
    /// </summary>
    private void GoTo(LogicType target)
    {
        while (Manager.ActiveLogicType != target)
        {
            var next = Manager.ActiveLogicType + 1;
            Manager.Forward(null);
            m_Client.StepUntil(() => Manager.ActiveLogicType == next, $"{next} is active");
        }
        m_Calls.Clear();
    }

    private sealed class Logic(LogicManagerTests test, LogicType type) : ILogic
    {
        /// <summary>
        /// Cuts off the six characters of "LOGIC_", so LOGIC_HALL is recorded as HALL.
        /// </summary>
        private readonly string m_Name = type.ToString()[6..];

        public bool Init(ILogicUI logicUI, object? obj)
        {
            // Recorded before the result is known, so a start that fails or throws leaves its line
            // too.
            test.m_Calls.Add($"{m_Name} starts with {obj}");
            return test.m_Inits(type);
        }

        public void Update(float delta) { }

        public void Shutdown() => test.m_Calls.Add(m_Name + " shuts down");
    }

    private sealed class LogicUI(LogicManagerTests test, LogicType type) : ILogicUI
    {
        private readonly string m_Name = type.ToString()[6..];

        public bool Init(ILogic logic, object? obj)
        {
            test.m_Calls.Add($"{m_Name} ui starts with {obj}");
            return true;
        }

        public void Update(float delta) { }

        public void Shutdown() => test.m_Calls.Add(m_Name + " ui shuts down");
    }
}
