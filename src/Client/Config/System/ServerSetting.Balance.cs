using System.Xml.Linq;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

public partial class ServerSetting
{
    /// <summary>Reads the tables that balance the fish rooms, one in each frame.</summary>
    private static IEnumerable<Wait> OnNewInit()
    {
        var config = StringTable.Instance.Translate(
            FishConfig.Decrypt(LoadText("ServerSetting") ?? throw new ConfigFault("There is no ServerSetting."))
        );
        foreach (
            var read in (Action<XElement>[])
                [
                    ExtraSetting.Instance.Read,
                    DoubleHit.Instance.Read,
                    LauncherSetting.Instance.Read,
                    SkillSetting.Instance.Read,
                    BulletSetting.Instance.Read,
                    FishSetting.Instance.Read,
                    Experience.Instance.Read,
                ]
        )
        {
            read(config);
            yield return Wait.EndOfFrame;
        }
    }
}
