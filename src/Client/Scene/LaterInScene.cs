using Dorvane.Client.Lobby;

namespace Dorvane.Client.Scene;

/// <summary>What the fish scene calls of features that are not built yet. Whoever builds one deletes its line here.</summary>
public static class LaterInScene
{
    extension(GlobalHallUIMgr windows)
    {
        /// <summary>What the player won since he came, for the windows that share it with friends.</summary>
        public void AddGlod(int gold) { }
    }

    extension(SkillBar bar)
    {
        /// <summary>The mark of a running skill.</summary>
        public void ShowAutoShot(bool isOn) { }
        public void ShowViolent(bool isOn) { }
    }
}
