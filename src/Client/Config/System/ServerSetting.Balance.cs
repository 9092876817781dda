/*
 * Loads one table, ServerSetting, and passes its root to seven readers in turn. As an iterator it
 * does nothing when Init calls it: loading, and the ConfigFault for a missing table, come with the
 * job's first step.
 */
using System.Xml.Linq;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

public partial class ServerSetting
{
    /// <summary>Reads the tables that balance the fish rooms, one in each frame.</summary>
    private static IEnumerable<Wait> OnNewInit()
    {
        var asset = LoadText("ServerSetting") ?? throw new ConfigFault("There is no ServerSetting.");
        var config = FishConfig.Decrypt(asset);
        // Changes the tree itself, so it must precede the readers.
        StringTable.Instance.Translate(config);
        Action<XElement>[] readers =
        [
            ExtraSetting.Instance.Read,
            DoubleHit.Instance.Read,
            LauncherSetting.Instance.Read,
            SkillSetting.Instance.Read,
            BulletSetting.Instance.Read,
            FishSetting.Instance.Read,
            Experience.Instance.Read,
        ];
        foreach (var read in readers)
        {
            read(config);
            yield return Wait.EndOfFrame;
        }
    }
}
