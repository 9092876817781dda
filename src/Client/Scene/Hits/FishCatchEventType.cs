namespace Dorvane.Client.Scene;

/// <summary>What a hit does to a fish.</summary>
public enum FishCatchEventType : byte
{
    CATCH_EVENT_CATCHED = 1,

    /// <summary>It lives on, but slows down and snaps.</summary>
    CATCH_EVENT_ATTACK = 2,

    /// <summary>It only flashes.</summary>
    CATCH_EVENT_EFFECT = 3,

    /// <summary>Lightning has jumped to it from another fish.</summary>
    CATCH_EVENT_CATCHED_LIGHTING = 4,

    /// <summary>Lightning jumps from it to others.</summary>
    CATCH_EVENT_CATCHED_LIGHTING_MAIN = 5,
}
