/*
 * Maps a catch to one sound effect: CatchType selects the table or the skill range, and SubType
 * selects the entry in it. Play is the only entry point and keeps no state between calls.
 */
using Dorvane.Client.Player;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>
/// Plays the sound of a catch, which depends on the cannon or skill that made it. Other players' catches are softer.
/// </summary>
internal static class CatchSounds
{
    private const float OfOthers = 0.3f;

    /// <summary>
    /// Indexed by SubType from 0 to 4, so an index of 5 or more throws. Kinds 0 and 1 share a
    /// sound; kind 2 gets m_Hit_3.
    /// </summary>
    private static readonly OrdianryMusic[] m_Hits =
    [
        OrdianryMusic.m_Hit_1_2,
        OrdianryMusic.m_Hit_1_2,
        OrdianryMusic.m_Hit_3,
        OrdianryMusic.m_Hit_4,
        OrdianryMusic.m_Hit_5,
    ];

    private static readonly SkillMusic[] m_Lasers =
    [
        SkillMusic.m_SuperSkill_1_2,
        SkillMusic.m_SuperSkill_1_2,
        SkillMusic.m_SuperSkill_3,
        SkillMusic.m_SuperSkill_4,
        SkillMusic.m_SuperSkill_5,
    ];

    public static void Play(CatchedData cd)
    {
        var volume = cd.ClientSeat == SceneRuntime.MyClientSeat ? 1 : OfOthers;
        switch (cd.CatchType)
        {
            case CatchedType.CATCHED_BULLET:
                GlobalAudioMgr.Instance.PlayOrdianryMusic(m_Hits[cd.SubType], volume: volume);
                break;
            case CatchedType.CATCHED_LASER:
                GlobalAudioMgr.Instance.PlaySkillMusic(m_Lasers[cd.SubType], bStopLoop: true, volume: volume);
                break;
            // Adds SubType to the first skill sound, so the SkillMusic members from m_Skill_0 on
            // must stay in the order of the skill numbers.
            case CatchedType.CATCHED_SKILL:
                GlobalAudioMgr.Instance.PlaySkillMusic(SkillMusic.m_Skill_0 + cd.SubType, volume: volume);
                break;
        }
    }
}
