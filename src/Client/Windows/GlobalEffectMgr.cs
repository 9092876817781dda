using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Short effects that belong to no state, and the way to the global message box.</summary>
public sealed class GlobalEffectMgr : Singleton<GlobalEffectMgr>
{
    private const int OverWindows = 30000;
    private const string GoldEffects = "ExtraRes/Prefab/Effect/UIGoldEffect/";

    private readonly List<GlobalEffectData> m_EffectList = [];

    public HallMessage Message { get; } = new();

    /// <summary>Templates of the glints on gold, diamonds and medals; null where one is missing.</summary>
    public IReadOnlyList<Node?> UIGoldEffect { get; private set; } = [null, null, null];

    public void GlobalInit() => Message.Init();

    public bool Init()
    {
        UIGoldEffect = [.. new[] { "UIEfGlodLight", "UIEfDiamond", "UIEfMedal" }.Select(name => ResManager.Instance.LoadObject<Node>(name, GoldEffects, ResType.ExtraRes))];
        return true;
    }

    /// <summary>From now on the effect is moved, and dropped at its end.</summary>
    public void AddEffect(GlobalEffectData effect) => m_EffectList.Add(effect);

    public void Update(float delta)
    {
        for (var i = 0; i < m_EffectList.Count;)
        {
            var effect = m_EffectList[i];
            effect.Update(delta);
            if (!effect.IsEnd)
            {
                i++;
                continue;
            }
            // The last one takes this place and has its turn next.
            effect.EffectObj?.Drop();
            Utility.ListRemoveAt(m_EffectList, i);
        }
    }

    public void Clear()
    {
        foreach (var effect in m_EffectList)
            effect.EffectObj?.Drop();
        m_EffectList.Clear();
    }

    /// <summary>Draws an effect over the windows. One that shows nothing itself stays where it is, whatever lies below it.</summary>
    public static void SetEffectOnUI(Node effect)
    {
        if (effect.Get<Visual>() is not null)
            Raise(effect);
    }

    /// <summary>Draws the effect's bodies over the windows.</summary>
    public static void SetMeshRendererOnTopWnd(Node effect) => Raise(effect);

    /// <summary>Draws the trails that the effect leaves over the windows.</summary>
    public static void SetTrailEffectOnTopWnd(Node effect) => Raise(effect);

    public void ShowMessageBox(string strMsg, MssageType type, uint roomId, uint exData) => Message.ShowMessageBox(strMsg, type, roomId, exData);

    public void ShowLoadingMessage() => Message.ShowLoadingMessage();

    public void CloseLoadingMessage() => Message.ShutDown(HallMessage.MessageType.loading);

    public void ShutDownMessage(HallMessage.MessageType type) => Message.ShutDown(type);

    public void ShutDownMsgBox() => Message.ShutDown();

    private static void Raise(Node effect) => (effect.Get<Pane>() ?? effect.Add(new Pane())).Depth = OverWindows;
}
