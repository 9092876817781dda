using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Moving things in a room's background, such as light, bubbles and distant schools. A configuration table defines
/// which background has which.
/// </summary>
internal sealed class BackEffects
{
    private const string Folder = "SceneRes/BackEffectSetting/";

    private Node? m_Shown;

    public void Load(byte backgroundImage)
    {
        Clear();
        if (ResManager.Instance.LoadObject<TextAsset>("BackEffectSetting", Folder, ResType.SceneRes) is not { } setting)
            return;

        // Drawn behind the fish and in front of the background picture.
        m_Shown = new("BackEffects", SceneObjMgr.Instance.m_Background);
        var root = XElement.Parse(setting.Text);
        var effects = ById(root.Elements().First(), "存在相同的特效ID:");
        var backgrounds = ById(root.Elements().Last(), "存在相同的背景索引:");
        if (!backgrounds.TryGetValue(backgroundImage, out var background))
            return;

        foreach (var entry in background.Elements())
        {
            var id = Id(entry);
            if (effects.TryGetValue(id, out var effect))
                Place(effect, m_Shown);
            else
                LogMgr.Log("不存在的特效索引:" + id);
        }
    }

    public void Clear()
    {
        m_Shown?.Drop();
        m_Shown = null;
    }

    private static void Place(XElement effect, Node parent)
    {
        var path = (string?)effect.Attribute("path") ?? "";
        var template = ResManager.Instance.LoadObject<Node>(path, Folder, ResType.SceneRes);
        if (template is null)
            return;

        var node = template.CopyUnder(parent);
        node.Place = new(Number(effect, "x"), Number(effect, "y"), Number(effect, "z"));
    }

    /// <summary>Returns the entries by ID. If several have the same ID, the last one counts.</summary>
    private static Dictionary<int, XElement> ById(XElement list, string warning)
    {
        var all = new Dictionary<int, XElement>();
        foreach (var entry in list.Elements())
        {
            var id = Id(entry);
            if (all.ContainsKey(id))
                LogMgr.Log(warning + id);
            all[id] = entry;
        }
        return all;
    }

    private static int Id(XElement entry) => (int?)entry.Attribute("id") ?? -1;

    private static float Number(XElement entry, string name) =>
        float.Parse((string?)entry.Attribute(name) ?? "0", CultureInfo.InvariantCulture);
}
