using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Runs short effects that belong to no particular application state, and gives access to the global message box.
/// </summary>
public sealed class GlobalEffectMgr : Singleton<GlobalEffectMgr>
{
    private const int OverWindows = 30000;
    private const string GoldEffects = "ExtraRes/Prefab/Effect/UIGoldEffect/";

    private readonly List<GlobalEffectData> m_EffectList = [];

    public HallMessage Message { get; } = new();

    /// <summary>
    /// Templates of the glows for amounts of gold, diamonds and medals, in this order; null for a missing one. Nothing
    /// shows them at present.
    /// </summary>
    public IReadOnlyList<Node?> UIGoldEffect { get; private set; } = [null, null, null];

    public void GlobalInit() => Message.Init();

    public bool Init()
    {
        UIGoldEffect = [Load("UIEfGlodLight"), Load("UIEfDiamond"), Load("UIEfMedal")];
        return true;

        static Node? Load(string name) => ResManager.Instance.LoadObject<Node>(name, GoldEffects, ResType.ExtraRes);
    }

    /// <summary>Adds an effect, which is then updated in each frame and removed at its end.</summary>
    public void AddEffect(GlobalEffectData effect) => m_EffectList.Add(effect);

    public void Update(float delta)
    {
        var index = 0;
        while (index < m_EffectList.Count)
        {
            var effect = m_EffectList[index];
            effect.Update(delta);
            if (!effect.IsEnd)
            {
                index++;
                continue;
            }
            // The last effect moves to this index and is updated next.
            effect.EffectObj?.Drop();
            Utility.ListRemoveAt(m_EffectList, index);
        }
    }

    public void Clear()
    {
        foreach (var effect in m_EffectList)
            effect.EffectObj?.Drop();
        m_EffectList.Clear();
    }

    /// <summary>
    /// Draws an effect above the windows. Does nothing if the effect's root node draws nothing itself, whatever its
    /// children draw.
    /// </summary>
    public static void SetEffectOnUI(Node effect)
    {
        if (effect.Get<Visual>() is not null)
            Raise(effect);
    }

    /// <summary>Draws an effect above the windows, even if its root node draws nothing itself.</summary>
    public static void SetMeshRendererOnTopWnd(Node effect) => Raise(effect);

    /// <summary>Does the same as <see cref="SetMeshRendererOnTopWnd"/>.</summary>
    public static void SetTrailEffectOnTopWnd(Node effect) => Raise(effect);

    public void ShowMessageBox(string strMsg, MssageType type, uint roomId, uint exData) =>
        Message.ShowMessageBox(strMsg, type, roomId, exData);

    public void ShowLoadingMessage() => Message.ShowLoadingMessage();

    public void CloseLoadingMessage() => Message.ShutDown(HallMessage.MessageType.loading);

    public void ShutDownMessage(HallMessage.MessageType type) => Message.ShutDown(type);

    public void ShutDownMsgBox() => Message.ShutDown();

    private static void Raise(Node effect)
    {
        var pane = effect.Get<Pane>() ?? effect.Add(new Pane());
        pane.Depth = OverWindows;
    }
}
