using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>
/// Slows the fish down for a while, and can change its look. The fish then recovers or, if
/// <see cref="IFishOpt.SetDeadData"/> was called, dies.
/// </summary>
/// <param name="actionSpeed">Speed factor of the fish's clip while the fish is slowest; 1 for no change.</param>
/// <param name="delay">Seconds until the look changes.</param>
/// <param name="bd">The change of look; null for none.</param>
public sealed class FishOptReduction(float actionSpeed, ReductionData reduction, float delay = 0, BlendData? bd = null)
    : IFishOpt
{
    private float m_Time;

    protected internal override void Init(Fish fish) =>
        fish.Controller.TimeController.AddSkillTimeScaling(reduction, FISH_DELAY_TYPE.DELAY_SKILL);

    protected internal override bool Update(float delta, Fish fish)
    {
        m_Time += delta;
        if (m_Time >= reduction.Seconds)
            return false;

        if (bd is not null && m_Time >= delay)
        {
            Blend = bd;
            BlendFactor = bd.At(m_Time - delay);
        }

        ActionSpeed = reduction.SpeedAt(m_Time, actionSpeed);
        return true;
    }
}
