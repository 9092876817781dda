using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>The fish slows down and recovers, perhaps with another look, or dies of it.</summary>
/// <param name="actionSpeed">Factor of its fins' speed where it is slowest; 1 leaves them alone.</param>
/// <param name="delay">Seconds until its look changes.</param>
public sealed class FishOptReduction(float actionSpeed, ReductionData reduction, float delay = 0, BlendData? bd = null) : IFishOpt
{
    private float m_Time;

    protected internal override void Init(Fish fish) => fish.Controller.TimeController.AddSkillTimeScaling(reduction, FISH_DELAY_TYPE.DELAY_SKILL);

    protected internal override bool Update(float delta, Fish fish)
    {
        m_Time += delta;
        if (m_Time >= reduction.Seconds)
            return false;
        if (bd is not null && m_Time >= delay)
            (Blend, BlendFactor) = (bd, bd.At(m_Time - delay));
        ActionSpeed = reduction.SpeedAt(m_Time, actionSpeed);
        return true;
    }
}
