namespace Dorvane.Client.Scene;

/// <summary>All modifiers of one fish, and their combined effect on its clip, the clip's speed, and its look.</summary>
internal sealed class FishOpts
{
    private List<IFishOpt>? m_List;

    public bool Any => m_List is { Count: > 0 };

    public float ActionSpeed { get; private set; } = 1;

    /// <summary>The clip that a modifier plays; CLIP_MAX if none does.</summary>
    public FishClipType Clip { get; private set; } = FishClipType.CLIP_MAX;

    public BlendData? Blend { get; private set; }

    public float BlendFactor { get; private set; }

    public void Add(IFishOpt opt) => (m_List ??= []).Add(opt);

    public void Clear()
    {
        m_List?.Clear();
        CombineRunning();
    }

    /// <summary>Updates all modifiers, including those that are added during the update.</summary>
    /// <returns>False when the fish must be removed.</returns>
    public bool Update(float delta, Fish fish)
    {
        if (!Any)
            return true;

        for (var i = 0; i < m_List!.Count;)
        {
            var opt = m_List[i];
            var state = opt.CheckDelay(delta);
            if (state == FishOptState.FOS_FIRST)
                opt.Init(fish);

            var goesOn = true;
            if (state != FishOptState.FOS_DELAY)
                goesOn = opt.Update(delta, fish);
            if (goesOn)
            {
                i++;
                continue;
            }

            var fishLivesOn = opt.Finish(fish);
            if (!fishLivesOn)
                return false;

            // Moves the last modifier to this index, which is handled next.
            Utility.ListRemoveAt(m_List, i);
        }
        CombineRunning();
        return true;
    }

    private void CombineRunning()
    {
        ActionSpeed = 1;
        Clip = FishClipType.CLIP_MAX;
        Blend = null;
        BlendFactor = 0;
        if (m_List is null)
            return;

        foreach (var opt in m_List)
        {
            if (!opt.IsRunning)
                continue;

            ActionSpeed *= opt.ActionSpeed;
            if (opt.Clip != FishClipType.CLIP_MAX)
                Clip = opt.Clip;
            if (opt.Blend is not null)
            {
                Blend = opt.Blend;
                BlendFactor = opt.BlendFactor;
            }
        }
    }
}
