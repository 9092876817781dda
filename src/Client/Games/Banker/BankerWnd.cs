using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The window of a table with a banker: its way in and out, and what all three share. A table makes the parts that it has in InitAndBindEvent, and then
/// calls <see cref="ShowAll"/>.
/// </summary>
public abstract class BankerWnd : BaseWnd, ISubGame
{
    private uint[] m_OwnBets = [];

    public abstract GameKind Kind { get; }

    public abstract uint PayPosition { get; }

    public abstract RoleBanker Table { get; }

    public abstract BankerStyle Style { get; }

    /// <summary>The chip that the player took last in this run, or -1.</summary>
    public int LastChip { get; set; } = -1;

    /// <summary>A show would be given away by the gold of players, or by that of the banker: they stay as they were.</summary>
    public virtual bool HoldsGold => false;

    public virtual bool HoldsBanker => false;

    /// <summary>What the banker wins or loses is told as soon as the hall says it, and not only after a show.</summary>
    public virtual bool TellsBankerGain => false;

    /// <summary>What the player has bet in the round that is played or shown. The table itself forgets it as soon as the round ends.</summary>
    public IReadOnlyList<uint> OwnBets => m_OwnBets;

    public long OwnSum => m_OwnBets.Sum(static bet => (long)bet);

    internal List<BankerPart> Parts { get; } = [];

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    protected override bool IsPopUp => true;

    /// <summary>With bets on the table he has to stay, at least as long as this says.</summary>
    protected abstract bool KeepsBettors { get; }

    public bool Join() => Table.OnJoinRoom();

    public void LeaveTable() => Table.OnLeaveTable();

    public bool LeaveBankerSeat() => Table.IsInLine && Table.OnRoleLeaveWriteBankerList();

    public void Rejoin()
    {
        if (!Table.OnJoinRoom())
            ShutDown();
    }

    public void ForgetLastBet() => LastChip = -1;

    /// <summary>The lobby has its own tune.</summary>
    public override void ShutDown()
    {
        if (m_BaseWndObject is not null)
            GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound2);
        base.ShutDown();
    }

    public virtual void Update(float delta)
    {
    }

    /// <summary>Shows all parts as the table is now.</summary>
    public void ShowAll()
    {
        foreach (var part in Parts)
            part.Show();
    }

    /// <summary>What the banker has won or lost floats up, where the table shows that.</summary>
    public virtual void ShowBankerGain(long gain)
    {
    }

    /// <summary>Says something with a sum in it, where the text has an @.</summary>
    public void Ask(string key, MssageType kind, object? what = null) => GlobalEffectMgr.Instance.ShowMessageBox(
        StringTable.Instance.GetString(key).Replace("@", Convert.ToString(what, CultureInfo.InvariantCulture), StringComparison.Ordinal), kind, 0, 0);

    /// <summary>What happens at this table, and not at another one.</summary>
    internal void Hear<T>(IOwner owner, Action<T> listener) where T : tagBankerEvent => News.Instance.Hear<T>(owner, e =>
    {
        if (e.Table == Table)
            listener(e);
    });

    /// <summary>A table's door: its window opens when the hall has let the player in, and the message box knows its questions.</summary>
    internal void Begin(GlobalHallUIMgr windows, News news)
    {
        PlayerRole.Instance.RoleMiNiGame.Add(Table);
        windows.GameLogicMgr.Add(this);
        windows.Answers.On(Style.CanNotExit, static _ => new(0));
        windows.Answers.On(Style.Exit, _ => new(2, Leave));
        windows.Answers.On(Style.SnatchHost, _ => new(0, () => Table.OnRoleGetWriteBankerFirstSeat()));
        news.Hear<tagBankerJoin>(e =>
        {
            if (e.Table != Table)
                return;
            OpenUI(OpenUIStyle.None);
            Enter(e.TableUpdateSec);
        });
    }

    protected static void Play(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    /// <summary>Shows the table as the player finds it.</summary>
    /// <param name="seconds">Left in its state.</param>
    protected abstract void Enter(byte seconds);

    protected override void InitAndBindEvent()
    {
        Parts.Clear();
        m_OwnBets = [.. Table.TableGlobelSum];
        Hear<tagBankerAddGlobel>(m_BaseWndObject!, e => m_OwnBets = e.Result ? [.. Table.TableGlobelSum] : m_OwnBets);
        Hear<tagBankerStatesChange>(m_BaseWndObject!, _ =>
        {
            if (Table.TableStates == TableStates.Begin)
                m_OwnBets = [.. Table.TableGlobelSum];
        });
        Hear<tagBankerVipSeatChange>(m_BaseWndObject!, e =>
        {
            if (!e.Result)
                Ask("UOM_Brolla_JoinVip_Fail2", MssageType.Brolla_UpHostFail_Tips);
        });
        Hear<tagBankerBeLeaveVip>(m_BaseWndObject!, e => Ask("UOM_Brolla_JoinVip_Fail3", MssageType.Brolla_UpHostFail_Tips, e.DestRoleInfo.NickName));
    }

    /// <summary>The player wants to go.</summary>
    protected override void OnClose()
    {
        if (OwnSum > 0 && KeepsBettors)
            Ask("UOM_Brolla_LeaveRoom", Style.CanNotExit);
        else if (Table.IsBanker)
            Ask("UOM_Car_HostCantLeave", Style.CanNotExit);
        else if (Table.IsInLine)
            Ask("UOM_Brolla_HostLeave", Style.Exit);
        else
            Leave();
    }

    private void Leave()
    {
        Table.OnLeaveTable();
        ShutDown();
    }
}
