using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Effects of hits on fish. The hall slows its own fish down by the same values; otherwise bullets would hit them at
/// other positions than on the screen.
/// </summary>
public static class FishHits
{
    /// <summary>How an attacked fish slows down.</summary>
    public static readonly ReductionData Attacked = new(Speed: 0.5f, Duration1: 0, Duration2: 0, Duration3: 0.5f);

    private static readonly BlendData m_Flash = new(
        BlendType.BLEND_COLOR,
        Factor: 0.6f,
        Duration1: 0,
        Duration2: 0,
        Duration3: 0.4f,
        BlendColor: new(255, 0, 0)
    );

    /// <summary>Shows a hit that the fish survives.</summary>
    public static void Hurt(Fish fish, FishCatchEventType catchEvent, bool isFreezing)
    {
        var isAttacked = catchEvent == FishCatchEventType.CATCH_EVENT_ATTACK;
        if (isFreezing)
        {
            if (!isAttacked)
                return;

            var frost = BulletSetting.Instance.FreezeBulletReduction;
            var thawing = FishSkins.Thawing(factor: 1, frost);
            fish.AddOpt(new FishOptReduction(frost.Speed, frost, delay: 0, thawing));
            return;
        }

        if (isAttacked)
        {
            fish.AddOpt(new FishOptReduction(Attacked.Speed, Attacked, delay: 0, m_Flash));
            var hasAttackClip = fish.Data.ClipLength[(int)FishClipType.CLIP_GONGJI] > 0;
            if (hasAttackClip)
                fish.AddOpt(new FishOptAction(FishClipType.CLIP_GONGJI, newSpeed: 1.5f, bAddGold: true));
            return;
        }

        if (fish.HasOpt)
            return;

        // The fish flashes, but keeps its speed.
        var fullSpeed = new ReductionData(Speed: 1, Duration1: 0, Duration2: 0, Duration3: 0.5f);
        fish.AddOpt(new FishOptReduction(actionSpeed: 1, fullSpeed, delay: 0, m_Flash));
    }

    /// <summary>
    /// Makes a caught fish die: frozen by a freezing bullet, otherwise with its dying clip. A fish that lightning
    /// reached from another one is never frozen.
    /// </summary>
    public static void Kill(Fish fish, FishCatchEventType catchEvent, bool isFreezing)
    {
        // Lightning jumps from a fish that the bullet has hit to others. It is shown at all of them.
        var isFirstOfLightning = catchEvent == FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING_MAIN;
        var isReachedByLightning = catchEvent == FishCatchEventType.CATCH_EVENT_CATCHED_LIGHTING;
        var showsLightning = isFirstOfLightning || isReachedByLightning;
        if (isFreezing && !isReachedByLightning)
        {
            KillByFreezing(fish, showsLightning);
            return;
        }

        var death = new FishOptAction(FishClipType.CLIP_SIWANG, newSpeed: 1, bAddGold: true);
        var deathDelay = showsLightning ? 1 : 0; // in seconds: the lightning is shown first
        death.SetDeadData(deathDelay, deadAction: false);
        fish.AddOpt(death);

        // The fish stays where it is until a second after its death has begun.
        var stop = new ReductionData(Speed: 0, Duration1: 0, Duration2: deathDelay + 1, Duration3: 0);
        var flash = showsLightning ? null : m_Flash;
        fish.AddOpt(new FishOptReduction(actionSpeed: 1, stop, delay: 0, flash));
    }

    private static void KillByFreezing(Fish fish, bool showsLightning)
    {
        var seconds = 1f;
        if (!showsLightning)
        {
            var times = fish.Tank.Setting.FishDeadTime;
            var lateness = fish.Tank.Chance.NextSingle();
            seconds = float.Lerp(times.Bullet_BingDong_Dead_Time1, times.Bullet_BingDong_Dead_Time2, lateness);
        }

        var stop = new ReductionData(Speed: 0, Duration1: 0, Duration2: seconds, Duration3: 0);
        var frozen = new FishOptReduction(actionSpeed: 0, stop, delay: 0, FishSkins.Frozen);
        frozen.SetDeadData(delay: 0, deadAction: false);
        fish.AddOpt(frozen);

        SceneRuntime.EffectMgr?.Sparks?.Ice(Lens.ToScreen(fish.Position), fish.LengthOnScreen, delaySeconds: seconds);
    }
}
