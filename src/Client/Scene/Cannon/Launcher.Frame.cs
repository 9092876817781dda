using System.Numerics;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>What a cannon does in each frame: it aims, and the player's own cannon fires.</summary>
public sealed partial class Launcher
{
    public void Update(float delta)
    {
        m_Panel.Barrel.Update(delta);
        AimAtFishOrFinger(delta);
        CheckBankruptcy();
        if (m_Trigger is null)
            return;

        m_Mine?.UpdateHint();
        Pool.Update(delta);
        var hands = new FireControl.Hands(
            m_Trigger.IsHeld,
            Players.AutoShot,
            SceneRuntime.ms_HandleClickEvent,
            WndManager.Instance.HasTopWnd
        );
        var gun = new FireControl.Gun(
            IsUsable,
            Role.RoleLauncher.IsCanUseLauncher(LauncherType),
            m_LauncherInterval,
            Role.byCrazyMultiple,
            m_RateIndx
        );
        Obey(m_Fire.Step(delta, hands, gun, Price, Role.GetPlayerGlobelBySeat(m_Seat), out var rate), rate);
        m_Trigger.EndFrame();
    }

    /// <summary>
    /// Aims at the fish that the cannon is locked on, or else at the player's finger. If that fish has gone, the cannon
    /// keeps its angle until it is locked on another fish or the lock ends.
    /// </summary>
    private void AimAtFishOrFinger(float delta)
    {
        var fish = Myself ? Players.LockedFishID : Players.GetOtherLockFishID(m_Seat);
        if (fish == 0)
            m_Panel.LockLine.Hide();
        if (!IsUsable)
            return;

        if (fish == 0)
        {
            if (m_Trigger?.IsHeld == true && !SceneRuntime.ms_HandleClickEvent && !IsBankruptcy())
                Point(m_Trigger.At);
        }
        else if (SceneRuntime.FishMgr!.GetFishScreenPos(fish, out var at))
        {
            at = Lens.FromCorner(at);
            Point(at);
            if (Myself || Players.GetOtherIsLock(m_Seat))
                m_Panel.LockLine.Show(m_Panel.Barrel.Muzzle - LauncherPos, at - LauncherPos, delta);
            else
                m_Panel.LockLine.Hide();
        }
    }

    private void Point(Vector2 at)
    {
        Direction = Aim.Towards(at - LauncherPos, m_IsAtBottom);
        Turn(Aim.Angle(Direction, m_IsAtBottom));
    }

    /// <summary>
    /// Turns the cannon. <see cref="Aim"/> counts the angles of the upper cannons clockwise, but nodes turn
    /// counter-clockwise.
    /// </summary>
    private void Turn(float angle)
    {
        m_Angle = angle;
        m_Panel.Barrel.UpdateAngle(m_IsAtBottom ? angle : -angle);
    }

    private void CheckBankruptcy()
    {
        var isBankrupt =
            Role.GetPlayerGlobelBySeat(m_Seat) < Price.Least && !SceneRuntime.BulletMgr!.HaveBullet(m_Seat);
        if (isBankrupt == m_Panel.IsBankrupt)
            return;
        m_Panel.IsBankrupt = isBankrupt;
        if (!isBankrupt && Myself)
            SceneRuntime.LogicUI?.RevertLockedFish();
    }

    private void Obey(FireControl.Wish wish, byte rate)
    {
        var table = SceneRuntime.SceneLogic!;
        switch (wish)
        {
            case FireControl.Wish.Shoot:
                table.LaunchBullet(SceneRuntime.AngleInversion(Aim.ToWire(m_Angle)));
                m_Mine!.Found();
                break;
            // While the connection is busy, neither a lower rate nor the basic cannon is requested. FireControl repeats
            // both until the hall has answered.
            case FireControl.Wish.LowerRate or FireControl.Wish.PlainCannon when NetServices.Instance.IsBusy:
                break;
            case FireControl.Wish.LowerRate:
                table.ChangeDestRate(rate);
                break;
            case FireControl.Wish.PlainCannon:
                table.ChangeDestLauncher(0);
                break;
            case FireControl.Wish.HintAtGold when IsInContest:
                GlobalHallUIMgr.Instance.ShowMatchMsgBox("", Role.RoleMe.GetMonthID(), MatchMsgBoxType.Match_BuyGold);
                break;
            case FireControl.Wish.HintAtGold when Benefit.IsReady():
                GlobalHallUIMgr.Instance.Tip("BenefitTake", 3);
                break;
            case FireControl.Wish.HintAtGold:
                GlobalEffectMgr.Instance.ShutDownMsgBox();
                GlobalHallUIMgr.Instance.ShowGiftShopUI();
                break;
        }
    }
}
