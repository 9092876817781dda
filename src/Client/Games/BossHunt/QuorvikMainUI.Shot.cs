using System.Numerics;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.BossHunt;

/// <summary>
/// Plays a shot that the hall has accepted: the harpoon flies, the boss rears up, and coins fly to the player's gold.
/// </summary>
public sealed partial class QuorvikMainUI
{
    private const float GunTime = 0.3f;
    private const float BulletTime = 0.5f;
    private const float GoldSeconds = 1.5f;
    private const float FadeSeconds = 0.3f;
    private const float BossSeconds = 3;

    [At("Bottom/Bullet")] private readonly Node m_BulletSprite = null!;
    [At("Center/Hit")] private readonly Node m_Hit = null!;
    [At("Center/Ef_Boss1")] private readonly Node m_BossEffect = null!;

    private HuntCoins m_Coins = null!;
    private GainLabels m_Gains = null!;
    private Routine? m_Shot;

    /// <summary>An accepted shot is being played.</summary>
    private bool m_IsBulletAnim;

    private static Stage Stage => RunningClient.Current.Stage;

    private static void PlaySound(OrdianryMusic sound) => GlobalAudioMgr.Instance.PlayOrdianryMusic(sound);

    /// <summary>
    /// Handles the hall's reply to a shot. An accepted shot replaces one that is still playing, whose gold the player
    /// already has.
    /// </summary>
    private void OnUseHunterBullet(LC_Pkt_UseHuntingBullet reply)
    {
        m_Reply.End();
        var isRefused = reply.dwResult != 0;
        if (isRefused)
        {
            // If an earlier shot is still playing, it calls EndShot itself.
            if (!m_IsBulletAnim)
                EndShot();
            return;
        }
        // A player who began to aim again before the reply came has to start over: only one harpoon flies at a time.
        StopAiming();
        m_Shot?.Stop();
        m_Shot = Stage.Schedule.Run(m_BaseWndObject!, PlayShot(reply.nHuntingReward));
    }

    private IEnumerable<Wait> PlayShot(long reward)
    {
        m_IsBulletAnim = true;
        m_IsCanUpdateGold = false;
        var muzzle = m_BulletSprite.Place;
        var bossPlace = Stage.PlaceOf(m_Hit);

        // The gun kicks back.
        var recoil = new Vector3(0, -26, 0);
        Stage.Motions.Place(m_Gun, Vector3.Zero, recoil, GunTime / 2, new(Ease.Out, Repeat: Repeat.Swing));
        yield return Wait.Seconds(GunTime);
        Stage.Motions.Stop(m_Gun, MotionKind.Place);
        m_Gun.Place = Vector3.Zero;

        // The harpoon flies straight up to the height of the boss.
        m_BulletSprite.Shown = true;
        PlaySound(OrdianryMusic.m_Shot_2);
        // It moves in the coordinates of its parent, but bossPlace is a position on the stage. So the boss's height
        // above the muzzle is measured on the stage, and added to the muzzle's own y.
        var muzzleOnStage = Stage.PlaceOf(m_BulletSprite);
        var targetY = muzzle.Y + bossPlace.Y - muzzleOnStage.Y;
        var target = muzzle with { Y = targetY };
        Stage.Motions.Place(m_BulletSprite, muzzle, target, BulletTime);
        yield return Wait.Seconds(BulletTime);
        m_BulletSprite.Shown = false;
        m_BulletSprite.Place = muzzle;

        ShowHit(reward, bossPlace);
        yield return Wait.Seconds(GoldSeconds);
        m_Hit.Shown = false;
        m_Gains.Show(reward, Stage.PlaceOf(m_CoinNum.Node), seconds: 1);
        Stage.Motions.Alpha(m_PointerBG, 1, 0, FadeSeconds);
        m_IsCanUpdateGold = true;
        UpdateUserGold();
        yield return Wait.Seconds(FadeSeconds);
        EndShot();
    }

    private void ShowHit(long reward, Vector2 bossPlace)
    {
        // How a win of this size is shown.
        var effects = Table.GetHunterGold(reward);
        ShowBullets();
        var hitSound = m_Chance.Next(2) == 1 ? OrdianryMusic.fish20 : OrdianryMusic.fish9;
        PlaySound(hitSound);
        PlaySound(OrdianryMusic.catch_bossfish);
        PlaySound(OrdianryMusic.BingGo);
        PlaySound(OrdianryMusic.m_GoldJump);
        if (effects.IsShowBossEffect)
            ShowBossEffect();
        if (effects.IsShackScreen)
            SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_BOSS);
        m_Hit.Shown = true;
        m_Boss?.Play(ReliefClip.Attack);
        // For a win with the boss effect, the coins leap farther.
        var reachInWorld = effects.IsShowBossEffect ? 0.45f : 0.25f;
        var reach = reachInWorld * Stage.UnitsOfWorld;
        m_Coins.Throw(bossPlace, Stage.PlaceOf(m_CoinNum.Node), reach, m_Chance);
        m_Gains.Show(reward, bossPlace);
    }

    private void ShowBossEffect()
    {
        m_BossEffect.Shown = true;
        Stage.Motions.Alpha(m_BossEffect, 1, 0, FadeSeconds, new(Delay: BossSeconds - FadeSeconds, Done: Hide));

        void Hide() => m_BossEffect.Shown = false;
    }

    private void EndShot()
    {
        m_IsBulletAnim = false;
        m_IsCanUpdateGold = true;
        m_PointerBG.Shown = m_IsPress;
        UpdateUserGold();
    }

    /// <summary>
    /// Fires if the player has aimed and lifts his finger on the boss. If he lifts it elsewhere, or on a window that
    /// covers the boss, he keeps the harpoon.
    /// </summary>
    private void Throw()
    {
        if (!m_WasAiming || Hunt.GetBulletNum() <= 0)
            return;
        // Keeps the needle visible, at the angle where it stopped, until the shot is over.
        m_PointerBG.Shown = true;
        m_IsCanUpdateGold = false;
        Hunt.OnUseHuntingBullet();
        m_Reply.Begin(m_BaseWndObject!, OnNoAnswer);
    }

    private void OnNoAnswer()
    {
        Tip("MiniGame_NoAnswer", 3);
        EndUnansweredShot();
    }

    /// <summary>
    /// Ends a shot that the hall hasn't answered, and asks how many bullets are left: the hall may have accepted it,
    /// and paid its gold, all the same.
    /// </summary>
    private void EndUnansweredShot()
    {
        m_Reply.End();
        EndShot();
        Hunt.OnLoadHuntingData(isopenactive: false, isrefreshui: false);
    }
}
