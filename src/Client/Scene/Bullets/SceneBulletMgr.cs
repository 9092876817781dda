using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>
/// The bullets on the table. Each one shows a shot that the hall has confirmed, and never hits anything by itself: when
/// a bullet has caught a fish, the hall's command names the bullet.
/// </summary>
public sealed class SceneBulletMgr
{
    private readonly PlayerBullets[] m_PlayerBullets = [new(), new(), new(), new()];
    private BulletView? m_View;

    /// <summary>All bullets in flight.</summary>
    public IEnumerable<Bullet> Bullets => m_PlayerBullets.SelectMany(static seat => seat.BulletList.Values);

    public void Init() => m_View = new(SceneObjMgr.Instance.m_UIPanelTransform);

    /// <summary>Adds a bullet that the hall has confirmed.</summary>
    /// <param name="bulletID">The shooter's server seat in the high byte, the bullet's number at that seat in the low
    /// one.</param>
    /// <param name="angle">Angle of the shooter's cannon on this client's screen; 32767 is 90 degrees.</param>
    /// <param name="time">Seconds since the hall launched the bullet.</param>
    /// <param name="byCrazyMultiple">The rapid-fire multiple of the shot, 1 without rapid fire; 0 for a bullet that was
    /// already in flight when the hall sent the state of the table.</param>
    public void LaunchBullet(
        ushort bulletID,
        byte launcherType,
        byte rateIndex,
        short angle,
        float time,
        byte reboundCount,
        ushort lockFishID,
        byte byCrazyMultiple
    )
    {
        SceneRuntime.BuuletIDToSeat(bulletID, out var seat, out var id);
        if (SceneRuntime.PlayerMgr is not { } players)
            return;

        if (players.GetPlayer(seat) is not { } player)
            return;

        if (player.Launcher.Myself)
        {
            PlayShot(launcherType);
            PlayerRole.Instance.RoleLottery.MySelfSendBullet(byCrazyMultiple);
        }

        // Every shot at the table adds to the prize pool of the room's challenge.
        var cannon = LauncherSetting.Instance.LauncherDataList[launcherType];
        // Unlike byCrazyMultiple, this is the seat's current multiple, and never 0.
        var seatMultiple = SceneRuntime.LauncherCrazyRate[seat];
        var rate = BulletSetting.Instance.BulletRate[rateIndex];
        var price = (ulong)cannon.CostOf(rate) * seatMultiple;
        PlayerRole.Instance.RoleChallenge.RoleSendBullet(price);

        player.Launcher.BulletPosInfo.GetBulletPosAndDir(angle, out var dir, out var pos);
        // Neither rapid fire nor a bullet that was already in flight turns the cannon.
        var isNewOrdinaryShot = byCrazyMultiple == 1;
        if (isNewOrdinaryShot)
            players.ChangeLauncherAngle(dir, seat);
        if (seatMultiple > 1)
            player.Launcher.SetCrazyPriticleShow(true, seatMultiple);
        players.SetOthersLockFishID(seat, lockFishID);

        var bullet = new Bullet(seat, id, angle, (pos, dir))
        {
            LauncherType = launcherType,
            RateIndex = rateIndex,
            CrazyMultiple = seatMultiple,
            Speed = cannon.Speed,
            ReboundCount = reboundCount,
            LockedFishID = lockFishID,
        };
        Add(bullet, time);
    }

    public void Update(float delta)
    {
        var fish = SceneRuntime.FishMgr!;
        m_View?.BeginFrame(delta);
        foreach (var seat in m_PlayerBullets)
            foreach (var (_, bullet) in seat.BulletList)
            {
                var fliesOn = bullet.Update(delta, fish);
                if (fliesOn)
                    m_View?.Draw(bullet);
                else
                    End(seat, bullet);
            }
    }

    /// <summary>Finds the bullet that a catch names. It is also found if it has already ended.</summary>
    public CatchBulletData GetBullet(byte clientSeat, byte id)
    {
        var bullet = m_PlayerBullets[clientSeat].Find(id);
        if (!bullet.IsValid)
            LogMgr.Log($"不存在的子弹, Seat:{clientSeat}, id:{id}");
        return bullet;
    }

    public void RemoveBullet(byte clientSeat, byte id)
    {
        var seat = m_PlayerBullets[clientSeat];
        if (seat.BulletList.TryGetValue(id, out var bullet))
            End(seat, bullet);
    }

    /// <summary>True while a bullet of the seat is in flight, or gold is flying to the seat.</summary>
    public bool HaveBullet(byte seat) =>
        m_PlayerBullets[seat].BulletList.Count > 0 || SceneRuntime.EffectMgr?.HaveFlyGold(seat) == true;

    public void PlayerLeave(byte seat)
    {
        foreach (var (_, bullet) in m_PlayerBullets[seat].BulletList)
            Destroy(bullet);
        m_PlayerBullets[seat].BulletList.Clear();
    }

    public void ClearAllBullet()
    {
        for (byte seat = 0; seat < m_PlayerBullets.Length; seat++)
            PlayerLeave(seat);
    }

    /// <summary>Removes everything when the scene closes. No trails or gold are shown for the bullets.</summary>
    public void Shutdown()
    {
        foreach (var seat in m_PlayerBullets)
            seat.BulletList.Clear();
        m_View?.Shutdown();
        m_View = null;
    }

    private static void PlayShot(byte launcherType)
    {
        var sound = launcherType switch
        {
            0 => OrdianryMusic.m_Shot_1,
            1 => OrdianryMusic.m_Shot_2,
            2 => OrdianryMusic.m_Shot_3,
            _ => OrdianryMusic.m_Shot_4_5,
        };
        GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);
    }

    /// <summary>
    /// Adds a bullet that was launched <paramref name="age"/> seconds ago. It replaces one with the same number.
    /// </summary>
    private void Add(Bullet bullet, float age)
    {
        var flying = m_PlayerBullets[bullet.ClientSeat].BulletList;
        if (flying.Remove(bullet.ID, out var old))
        {
            LogMgr.Log("相同的子弹ID:" + bullet.ID);
            Destroy(old);
        }

        // Moves the bullet to where it should be by now. If its time is already over, the next frame removes it, like
        // any other bullet.
        if (age > 0)
            bullet.Update(age, SceneRuntime.FishMgr!);
        flying.Add(bullet.ID, bullet);
    }

    private void End(PlayerBullets seat, Bullet bullet)
    {
        seat.End(bullet);
        Destroy(bullet);
    }

    private void Destroy(Bullet bullet)
    {
        m_View?.LeaveTrail(bullet);
        if (bullet.GoldNum > 0 && bullet.ClientSeat == SceneRuntime.MyClientSeat)
            SceneRuntime.EffectMgr?.ShowGetGoldNum(bullet.GoldNum, bullet.ClientSeat);
    }
}
