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
            IsTouching: m_Trigger.IsHeld,
            IsAuto: Players.AutoShot,
            IsOnWidget: SceneRuntime.ms_HandleClickEvent,
            HasPopUp: WndManager.Instance.HasTopWnd
        );
        var gun = new FireControl.Gun(
            IsUsable,
            IsOwned: Role.RoleLauncher.IsCanUseLauncher(LauncherType),
            Interval: m_LauncherInterval,
            CrazyAsked: Role.byCrazyMultiple,
            Rate: m_RateIndx
        );
        var gold = Role.GetPlayerGlobelBySeat(m_Seat);
        var wish = m_Fire.Step(delta, hands, gun, Price, gold, out var rate);
        Obey(wish, rate);
        m_Trigger.EndFrame();
    }

    /// <summary>
    /// Aims at the fish that the cannon is locked on, or else at the player's finger. If that fish has gone, the cannon
    /// keeps its angle until it is locked on another fish or the lock ends.
    /// </summary>
    private void AimAtFishOrFinger(float delta)
    {
        var fishID = Myself ? Players.LockedFishID : Players.GetOtherLockFishID(m_Seat);
        if (fishID == 0)
        {
            m_Panel.LockLine.Hide();
            if (IsUsable)
                AimAtFinger();
            return;
        }
        if (!IsUsable)
            return;

        if (!SceneRuntime.FishMgr!.GetFishScreenPos(fishID, out var fromCorner))
            return;

        var position = Lens.FromCorner(fromCorner);
        AimAt(position);

        // When another player switches his lock off, his cannon still follows the fish until his next shot, but without
        // the line. The player's own cannon lets go of the fish at once.
        var isLocked = Myself || Players.GetOtherIsLock(m_Seat);
        if (isLocked)
            m_Panel.LockLine.Show(m_Panel.Barrel.Muzzle - LauncherPos, position - LauncherPos, delta);
        else
            m_Panel.LockLine.Hide();
    }

    /// <summary>Aims where the player presses the sea. Only his own cannon has a trigger.</summary>
    private void AimAtFinger()
    {
        if (m_Trigger is null || !m_Trigger.IsHeld)
            return;

        var isOnSea = !SceneRuntime.ms_HandleClickEvent;
        if (isOnSea && !IsBankruptcy())
            AimAt(m_Trigger.At);
    }

    private void AimAt(Vector2 position)
    {
        Direction = Aim.Towards(position - LauncherPos, m_IsAtBottom);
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
        var canPay = Role.GetPlayerGlobelBySeat(m_Seat) >= Price.Least;
        var isBankrupt = !canPay && !SceneRuntime.BulletMgr!.HaveBullet(m_Seat);
        if (isBankrupt == m_Panel.IsBankrupt)
            return;
        m_Panel.IsBankrupt = isBankrupt;
        // The player can shoot again.
        if (!isBankrupt && Myself)
            SceneRuntime.LogicUI?.RevertLockedFish();
    }

    private void Obey(FireControl.Wish wish, byte rate)
    {
        var table = SceneRuntime.SceneLogic!;
        switch (wish)
        {
            case FireControl.Wish.Shoot:
                var angle = Aim.ToWire(m_Angle);
                table.LaunchBullet(SceneRuntime.AngleInversion(angle));
                m_Mine!.RemoveHint();
                break;

            // While the connection is busy, neither a lower rate nor the basic cannon is requested. FireControl repeats
            // both until the hall has answered.
            case FireControl.Wish.LowerRate:
                if (!NetServices.Instance.IsBusy)
                    table.ChangeDestRate(rate);
                break;
            case FireControl.Wish.PlainCannon:
                if (!NetServices.Instance.IsBusy)
                    table.ChangeDestLauncher(0);
                break;
            case FireControl.Wish.HintAtGold:
                HintAtGold();
                break;
        }
    }

    /// <summary>Tells the player where he can get gold, since he can't pay for a shot.</summary>
    private static void HintAtGold()
    {
        var windows = GlobalHallUIMgr.Instance;
        if (IsInContest)
            windows.ShowMatchMsgBox("", Role.RoleMe.GetMonthID(), MatchMsgBoxType.Match_BuyGold);
        else if (Benefit.IsReady())
            windows.Tip("BenefitTake", 3);
        else
        {
            GlobalEffectMgr.Instance.ShutDownMsgBox();
            windows.ShowGiftShopUI();
        }
    }
}
