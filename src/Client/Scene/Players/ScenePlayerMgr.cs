using System.Numerics;
using Dorvane.Client.Player;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// The four seats with their players and cannons, by client seat. The players' gold is stored in <c>PlayerRole</c>;
/// this class only changes and shows it.
/// </summary>
public sealed partial class ScenePlayerMgr
{
    private readonly ScenePlayer?[] m_PlayerList = new ScenePlayer?[ConstValue.PLAYER_MAX_NUM];
    private readonly LockTargets m_Locks = new();

    /// <summary>Where the player has tapped the sea since the last frame; null if he hasn't.</summary>
    private Vector2? m_Tap;

    public byte MyClientSeat
    {
        get;
        set
        {
            m_Locks.Move(field, value);
            field = value;
        }
    }

    public ScenePlayer? MySelf => GetPlayer(MyClientSeat);

    /// <summary>ID of the fish that the player's own cannon follows; 0 for none.</summary>
    public ushort LockedFishID
    {
        get => m_Locks.FishOf(MyClientSeat);
        set => m_Locks.SetFish(MyClientSeat, value);
    }

    public bool AutoLocked => m_Locks.IsLocked(MyClientSeat);

    public bool AutoShot { get; private set; }

    public bool Violent { get; private set; }

    private static SkillBar? SkillBar => SceneRuntime.LogicUI?.GetSkillBar;

    private static Touches Touches => RunningClient.Current.Stage.Touches;

    public void Init() => Touches.Missed += OnTap;

    /// <summary>Updates all targets and cannons. The player's own cannon requests its shots here.</summary>
    public void Update(float delta)
    {
        // While the lock is on, the player can tap another fish to follow it.
        if (m_Tap is { } tap && AutoLocked)
        {
            var fishID = SceneRuntime.FishMgr!.GetFishIDByScreenPoint(tap);
            if (fishID != 0)
                LockedFishID = fishID;
        }

        m_Tap = null;
        m_Locks.Update(SceneRuntime.FishMgr!);
        foreach (var player in m_PlayerList)
            player?.Launcher.Update(delta);
    }

    public void Shutdown()
    {
        Touches.Missed -= OnTap;
        PlayerRole.Instance.byCrazyMultiple = 1;
        foreach (var player in m_PlayerList)
            player?.Launcher.Shutdown();
        Array.Clear(m_PlayerList);
    }

    /// <summary>Returns the player at a seat; null if the seat is empty.</summary>
    public ScenePlayer? GetPlayer(byte clientSeat) =>
        clientSeat < m_PlayerList.Length ? m_PlayerList[clientSeat] : null;

    /// <returns>False if the seat is taken.</returns>
    public bool PlayerJoin(PlayerExtraData player, byte clientSeat, byte rateIdx, byte launcherType, bool valid)
    {
        if (GetPlayer(clientSeat) is not null)
        {
            LogMgr.Log("Seat palyer already exists:" + clientSeat);
            return false;
        }

        var cannon = new Launcher(launcherType, valid, clientSeat, rateIdx);
        m_PlayerList[clientSeat] = new(player, clientSeat, cannon) { RateIndex = rateIdx };
        cannon.Init();
        ShowWaiting();
        cannon.SetPlayerImg(player.playerData.ImgCrc, player.playerData.ID);
        if (clientSeat == MyClientSeat)
        {
            SkillBar?.UpdateData();
            SceneRuntime.LogicUI?.UpdateSkillState();
        }
        cannon.UpdateUserGold(clientSeat);
        return true;
    }

    /// <summary>Empties the seat of a player who has left, and removes his bullets.</summary>
    public void PlayerLeave(byte clientSeat)
    {
        if (GetPlayer(clientSeat) is null)
        {
            LogMgr.Log("Seat not found player:" + clientSeat);
            return;
        }
        SceneRuntime.LauncherCrazyRate[clientSeat] = 1;
        Empty(clientSeat);
        SceneRuntime.BulletMgr?.PlayerLeave(clientSeat);
    }

    /// <summary>Empties all seats except the player's own.</summary>
    public void ClearPlayer()
    {
        for (byte seat = 0; seat < m_PlayerList.Length; seat++)
            if (seat != MyClientSeat)
                Empty(seat);
    }

    public void ClearAllPlayer()
    {
        ClearPlayer();
        Empty(MyClientSeat);
    }

    public void SetAutoShot(bool isOn)
    {
        AutoShot = isOn;
        SkillBar?.ShowAutoShot(isOn);
    }

    public void SetLocked(bool isOn)
    {
        m_Locks.SetLocked(MyClientSeat, isOn);
        if (!isOn)
            LockedFishID = 0;
    }

    public void SetViolent(bool isOn)
    {
        Violent = isOn;
        if (!isOn)
            PlayerRole.Instance.byCrazyMultiple = 1;
        SkillBar?.ShowViolent(isOn);
    }

    public bool GetOtherIsLock(byte clientSeat) => m_Locks.IsLocked(clientSeat);

    public ushort GetOtherLockFishID(byte clientSeat) => m_Locks.FishOf(clientSeat);

    /// <summary>
    /// Switches another player's lock on or off. Ignores the player's own seat: use <see cref="SetLocked"/>.
    /// </summary>
    public void SetOthersbLock(byte clientSeat, bool isLock)
    {
        if (clientSeat != MyClientSeat)
            m_Locks.SetLocked(clientSeat, isLock);
    }

    /// <summary>
    /// Sets the fish that another player's cannon follows; 0 for none. A shot that follows a fish also shows that his
    /// lock is on.
    /// </summary>
    public void SetOthersLockFishID(byte clientSeat, ushort fishID)
    {
        if (clientSeat == MyClientSeat)
            return;
        m_Locks.SetFish(clientSeat, fishID);
        if (fishID != 0)
            m_Locks.SetLocked(clientSeat, true);
    }

    /// <summary>Turns another player's cannon in the direction of his shot, unless the cannon follows a fish.</summary>
    public void ChangeLauncherAngle(Vector3 dir, byte seat)
    {
        var followsFish = m_Locks.FishOf(seat) != 0;
        var cannon = GetPlayer(seat)?.Launcher;
        if (followsFish || cannon is null)
            return;
        cannon.Direction = new(dir.X, dir.Y);
        cannon.UpdatOtherAngle();
    }

    private void OnTap(InputEvent input)
    {
        if (input.Kind != InputKind.Press)
            return;
        m_Tap = Lens.ToCorner(input.At);
        SceneRuntime.SceneLogic?.BtnsMgr.BaseBtnHide();
    }

    private void Empty(byte clientSeat)
    {
        if (GetPlayer(clientSeat) is not { } player)
            return;
        player.Launcher.Shutdown();
        m_PlayerList[clientSeat] = null;
        if (clientSeat != MyClientSeat)
            m_Locks.Clear(clientSeat);
        ShowWaiting();
    }

    /// <summary>Marks the seats that wait for a player.</summary>
    private void ShowWaiting()
    {
        for (byte seat = 0; seat < m_PlayerList.Length; seat++)
            SkillBar?.ShowWaiting(seat, m_PlayerList[seat] is null);
    }
}
