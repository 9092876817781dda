namespace Dorvane.Client.Scene;

/// <summary>What a hit does to a fish.</summary>
public enum FishCatchEventType : byte
{
    CATCH_EVENT_CATCHED = 1,

    /// <summary>
    /// The fish survives, but slows down. It also plays its attack clip, if it has one and the bullet doesn't freeze.
    /// </summary>
    CATCH_EVENT_ATTACK = 2,

    /// <summary>The fish survives and flashes, unless the bullet freezes or another effect is running.</summary>
    CATCH_EVENT_EFFECT = 3,

    /// <summary>The fish is caught by lightning that jumped to it from another fish.</summary>
    CATCH_EVENT_CATCHED_LIGHTING = 4,

    /// <summary>The fish is caught by lightning, which jumps from it to others.</summary>
    CATCH_EVENT_CATCHED_LIGHTING_MAIN = 5,
}
