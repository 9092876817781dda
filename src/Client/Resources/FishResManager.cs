using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Resources;

/// <summary>The fish's bodies, by kind. Each takes some milliseconds at its first use: a room asks for all while it loads.</summary>
public sealed class FishResManager : Singleton<FishResManager>
{
    private const string Folder = "Look/Creatures/";

    private string[] m_Kinds = [];

    public int FishObjCount => m_Kinds.Length;

    public bool Init()
    {
        m_Kinds = ResManager.Instance.LoadObject<TextAsset>("kinds", Folder, ResType.FishRes)?.Text.Split('\n') ?? [];
        return m_Kinds.Length > 0;
    }

    /// <summary>The name of its picture, for windows; "" for a kind without a body.</summary>
    public string GetFishPicture(byte type) => type < m_Kinds.Length ? "Creatures/" + m_Kinds[type] : "";

    /// <summary>Null for a kind without a body.</summary>
    public Relief? GetFishObj(byte type) =>
        type < m_Kinds.Length ? ResManager.Instance.LoadObject<Relief>(m_Kinds[type], Folder, ResType.FishRes) : null;

    /// <summary>A creature that lives in windows only, by name.</summary>
    public Relief? GetGuest(string name) => ResManager.Instance.LoadObject<Relief>(name, Folder, ResType.FishRes);
}
