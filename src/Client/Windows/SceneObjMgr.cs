using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>The few things of the scene that live as long as the client: the root of all windows, and the background.</summary>
public sealed class SceneObjMgr : Singleton<SceneObjMgr>
{
    private const string BackImages = "SceneRes/BackImages/";
    private const byte NoImage = 255;

    private Backdrop m_Back = null!;
    private Node m_FishRoom = null!;
    private Picture? m_BackTex;

    /// <summary>Every window is opened as its child.</summary>
    public Node m_UIPanelTransform { get; private set; } = null!;

    public Node m_Background { get; private set; } = null!;

    /// <summary>Number of the fish room's picture now loaded.</summary>
    public byte m_BackImageIdx { get; private set; } = NoImage;

    /// <summary>The version, as the log-on screen shows it.</summary>
    public string m_VerText => (ServerSetting.Instance.IS_TEST ? "Beta_V" : "V") + Utility.VerToDotStr(ServerSetting.Instance.AppVersion);

    public ShowFlagType m_ShowType { get; private set; }

    public void GlobalInit()
    {
        m_ShowType = ShowFlagType.SHOW_VERSION;
        if (m_Background is not null)
            return;
        LayoutComponents.Register(ResManager.Instance.Layouts);
        var stage = RunningClient.Current.Stage;
        m_UIPanelTransform = new Node("UIPanel", stage.Windows);
        m_Background = new Node("SceneBackground", stage.World);
        m_Back = m_Background.Add(new Backdrop());
        m_FishRoom = new Node("FishRoom", m_Background) { Shown = false };
        m_Background.Add(new BackAnimation(m_Back, m_FishRoom.Add(new Backdrop())));
    }

    /// <summary>Has another thread paint the background that comes next, until the task ends.</summary>
    public Task PrepareBackGround(LogicType state, Picture? texture) => BackGroundOf(state, texture) is { } next ? m_Back.Prepare(next) : Task.CompletedTask;

    /// <summary>The same for a fish room's picture.</summary>
    public Task PrepareBackgroundImage(byte imgIdx) => Load("BackImg" + imgIdx) is { } next ? m_Back.Prepare(next) : Task.CompletedTask;

    /// <summary>The background of a state. LOGIC_MAX stands for a picture that the caller gives.</summary>
    public void SetBackGroundImage(LogicType state, Picture? texture)
    {
        if (state is LogicType.LOGIC_LOGON or LogicType.LOGIC_HALL or LogicType.LOGIC_MAX)
            ShowFishScene(-1);
        m_Back.Picture = BackGroundOf(state, texture);
    }

    /// <summary>Shows a fish room's picture, or that of the first room where it has none.</summary>
    public void SwapBackgroundImage(byte imgIdx)
    {
        ShowFishScene(imgIdx);
        if (imgIdx == m_BackImageIdx)
            return;
        m_BackImageIdx = imgIdx;
        var picture = Load("BackImg" + imgIdx);
        if (picture is null)
        {
            m_BackImageIdx = 0;
            picture = Load("BackImg0");
        }
        ReplaceBackImg(picture);
    }

    public void ReplaceBackImg(Picture? tex) => m_FishRoom.Need<Backdrop>().Picture = tex;

    public void ShowFishScene(int index) => m_FishRoom.Shown = index >= 0;

    /// <summary>The next room loads its picture again.</summary>
    public void ResetBackTex()
    {
        ShowFishScene(-1);
        m_BackImageIdx = NoImage;
    }

    public void PlayBack(BackAnimType kind)
    {
        if (Enum.IsDefined(kind))
            m_Background.Need<BackAnimation>().Play(kind);
    }

    /// <summary>The picture of the start, which is there before any pack.</summary>
    public void LoadInnerUpdateBackMat()
    {
        m_BackTex ??= ResManager.Instance.LoadObject<Picture>("UpdateBackground", "InnerRes/", ResType.MAX);
        m_Back.Picture = m_BackTex ?? m_Back.Picture;
    }

    public void SetShowType(ShowFlagType t) => m_ShowType = t;

    public void Update(float delta)
    {
    }

    private static Picture? BackGroundOf(LogicType state, Picture? texture) => state switch
    {
        LogicType.LOGIC_MAX => texture ?? Load("BackImg2"),
        LogicType.LOGIC_HALL => Load("MainBg"),
        LogicType.LOGIC_LOGON => Load("LoginBg"),
        _ => null,
    };

    private static Picture? Load(string name) => ResManager.Instance.LoadObject<Picture>(name, BackImages, ResType.SceneRes);
}
