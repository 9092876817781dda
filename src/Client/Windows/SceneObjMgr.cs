using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// The parts of the scene that exist as long as the client: the root of all windows, and the background.
/// </summary>
public sealed class SceneObjMgr : Singleton<SceneObjMgr>
{
    private const string BackImages = "SceneRes/BackImages/";
    private const byte NoImage = 255;
    private const int NoFishRoom = -1;

    private Backdrop m_Back = null!;
    private Node m_FishRoom = null!;
    private Picture? m_BackTex;

    /// <summary>Parent node of all open windows.</summary>
    public Node m_UIPanelTransform { get; private set; } = null!;

    public Node m_Background { get; private set; } = null!;

    /// <summary>
    /// Index of the fish room's background picture that is loaded now; <see cref="NoImage"/> if there is none.
    /// </summary>
    public byte m_BackImageIdx { get; private set; } = NoImage;

    /// <summary>The client's version, such as V1.2.3, or Beta_V1.2.3 in a test build.</summary>
    public string m_VerText =>
        (ServerSetting.Instance.IS_TEST ? "Beta_V" : "V") + Utility.VerToDotStr(ServerSetting.Instance.AppVersion);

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
        var roomBackdrop = m_FishRoom.Add(new Backdrop());
        m_Background.Add(new BackAnimation(m_Back, roomBackdrop));
    }

    /// <summary>
    /// Prepares the next background of a state on another thread, so that <see cref="SetBackGroundImage"/> can show it
    /// without delay.
    /// </summary>
    public Task PrepareBackGround(LogicType state, Picture? texture) => Prepare(BackGroundOf(state, texture));

    /// <summary>
    /// Prepares the next background of a fish room on another thread, so that <see cref="SwapBackgroundImage"/> can
    /// show it without delay.
    /// </summary>
    public Task PrepareBackgroundImage(byte imgIdx) => Prepare(Load("BackImg" + imgIdx));

    /// <summary>
    /// Shows the background of the lobby or the log-on screen; none for other states. With LOGIC_MAX it shows
    /// <paramref name="texture"/>, or a default picture if that is null.
    /// </summary>
    public void SetBackGroundImage(LogicType state, Picture? texture)
    {
        if (state is LogicType.LOGIC_LOGON or LogicType.LOGIC_HALL or LogicType.LOGIC_MAX)
            ShowFishScene(NoFishRoom);
        m_Back.Picture = BackGroundOf(state, texture);
    }

    /// <summary>Shows the background picture of a fish room, or picture 0 if the requested one is missing.</summary>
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

    /// <summary>Shows the fish room's background; hides it if <paramref name="index"/> is negative.</summary>
    public void ShowFishScene(int index) => m_FishRoom.Shown = index >= 0;

    /// <summary>Hides the fish room's background, and makes the next room load its picture again.</summary>
    public void ResetBackTex()
    {
        ShowFishScene(NoFishRoom);
        m_BackImageIdx = NoImage;
    }

    public void PlayBack(BackAnimType kind)
    {
        if (Enum.IsDefined(kind))
            m_Background.Need<BackAnimation>().Play(kind);
    }

    /// <summary>
    /// Shows the background of the start and update screens. It is built in, so it is available before any pack is
    /// downloaded.
    /// </summary>
    public void LoadInnerUpdateBackMat()
    {
        m_BackTex ??= ResManager.Instance.LoadObject<Picture>("UpdateBackground", "InnerRes/", ResType.MAX);
        m_Back.Picture = m_BackTex ?? m_Back.Picture;
    }

    public void SetShowType(ShowFlagType t) => m_ShowType = t;

    public void Update(float delta) { }

    private Task Prepare(Picture? next) => next is null ? Task.CompletedTask : m_Back.Prepare(next);

    private static Picture? BackGroundOf(LogicType state, Picture? texture) =>
        state switch
        {
            LogicType.LOGIC_MAX => texture ?? Load("BackImg2"),
            LogicType.LOGIC_HALL => Load("MainBg"),
            LogicType.LOGIC_LOGON => Load("LoginBg"),
            _ => null,
        };

    private static Picture? Load(string name) =>
        ResManager.Instance.LoadObject<Picture>(name, BackImages, ResType.SceneRes);
}
