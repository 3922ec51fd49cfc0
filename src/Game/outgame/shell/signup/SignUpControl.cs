using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;
using message;
using Network.WebSocket;
using static Vandrix.SystemTextMaster;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.SignUp;

/// <summary>Leads a new player through four pages: the terms, name and icon, the film, and the start.</summary>
public sealed partial class SignUpControl : Component
{
    public SceneObject signUp00 = null!, signUp10 = null!, signUp11 = null!, signUp20 = null!, loading = null!;
    public CorrectedInputField nameField = null!;
    public ProfileIconList profileIconList = null!;
    public Button btnAgreement = null!, btnSignUp10Submit = null!, btnSignUp10CreateName = null!, btnLogin00Submit = null!;
    public KyTutorialVideoCtrl tutorialVideoCtrl = null!;
    public Image ssImage00 = null!, ssImage01 = null!, ssImage02 = null!;

    /// <summary>They show the choice: on its own page and on the last.</summary>
    public List<TextLabel> displayName = [];
    public List<Image> displayIcon = [];
    public TextLabel txtNameLimit = null!;
    public Color nameFitsColor, nameTooLongColor;
    public int licenceWebViewIndex = 6;

    /// <summary>While one of them is shown, the back key says nothing.</summary>
    public List<SceneObject> hideInvalidBackKeyMessageObjects = [];

    private List<string> randomNames = [];
    private Tweener tweener = null!;
    private bool isVisible, m_hasSeenVideo;

    private static bool WasVideoCutOff
    {
        get => KySave.LoadHomeValue(ESaveId.HomeTutorialVideoHasPlayed, false);
        set => KySave.SaveHomeValue(ESaveId.HomeTutorialVideoHasPlayed, value);
    }

    public void BeforeInit()
    {
        tweener = GetComponent<Tweener>()!;
        tweener.Finished.Add(() => SceneObject.SetActive(isVisible));
        SceneObject.SetActive(false);
    }

    public void SetVisible(bool visible)
    {
        isVisible = visible;
        if (visible) SceneObject.SetActive(true);
        tweener.Play(visible);
        if (!visible) return;
        ssImage00.ShowLoaded("Hero/ui_game_deck_gu00_00").BindTo(this);
        ssImage01.ShowLoaded("Hero/ui_game_deck_an00_00").BindTo(this);
        ssImage02.ShowLoaded("Hero/ui_game_deck_du00_00").BindTo(this);
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.RANDOM_NAME)
            .Subscribe(_ => randomNames = KyMasterDataText.GetAllText(TEXT_GROUP_INDEX.RANDOM_NAME)).BindTo(this);
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(_ => ApplyParameters()).BindTo(this);
        if (KyGameStatus.Instance.ToCreateAccountViewDirectly) GoToCreateAccountView();
        KyGameStatus.Instance.ToCreateAccountViewDirectly = false;
        tutorialVideoCtrl.Load();
        FoxUtility.foxRecord(FoxUtility.FoxFlg.INSTALL);
    }

    /// <summary>The sign-up cannot be left, but its film can.</summary>
    public bool OnBackButton()
    {
        if (tutorialVideoCtrl.SceneObject.ActiveInHierarchy) tutorialVideoCtrl.OnBackKey();
        else if (!isMappingDialog && !hideInvalidBackKeyMessageObjects.Exists(static shown => shown.ActiveInHierarchy))
            YbUtility.ShowToastMessage(KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_INVALID_BACK_KEY), isRefusal: true);
        return false;
    }

    public void GoToCreateAccountView()
    {
        signUp00.SetActive(false);
        signUp10.SetActive(true);
        profileIconList.SetData(ShowIcon);
        OpenMapping();
    }

    public void ShowLicenceWebView() => MainControl.Instance.SimpleHtmlWindow.Open(licenceWebViewIndex);

    public void SelectProfileIcon(int iconId)
    {
        profileIconList.UpdateSelection(iconId);
        ShowIcon();
    }

    protected override void CreationStep()
    {
        btnSignUp10Submit.Interactable = false;
        nameField.OnValueChanged(ShowName);
        btnAgreement.OnClickUnique(_ => Agree()).BindTo(this);
        btnTakeover.OnClickUnique(_ => OpenTakeover()).BindTo(this);
        btnDataRescue.OnClickUnique(static _ => OpenDataRescue()).BindTo(this);
        btnSignUp10CreateName.Click.Add(DrawName);
        btnSignUp10Submit.OnClickUnique(_ => SubmitName()).BindTo(this);
        btnLogin00Submit.OnClickUnique(_ => CreateUser()).BindTo(this);
        tutorialVideoCtrl.OnEndAsObservable.Subscribe(_ =>
        {
            m_hasSeenVideo = true;
            WasVideoCutOff = false;
        }).BindTo(this);
    }

    private static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    private static void SetWaiting(bool isWaiting)
    {
        MainContentViewManager.Instance.SetBlocking(isWaiting);
        ObservableSocketUI.Instance.Loading(isWaiting);
    }

    private void ApplyParameters()
    {
        nameField.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_TEXT_LIMIT).param1;
        ShowNameLength();
        btnDataRescue.SceneObject.SetActive(KyMasterDataAll.GetRequired(vdx_Param_All_ID.DATARESCUE_FORM_AVAILABLE).param2 >= 1);
    }

    private void ShowName(string name)
    {
        btnSignUp10Submit.Interactable = name.Length > 0;
        foreach (TextLabel label in displayName) label.Text = name;
        ShowNameLength();
    }

    /// <summary>Counts what has been typed, since the field takes more than the name keeps.</summary>
    private void ShowNameLength()
    {
        int limit = nameField.LengthLimit;
        txtNameLimit.Text = limit > 0 ? string.Format(Text(TX_SIGNUP_NAME_LIMIT), nameField.Text.Length, limit) : "";
        txtNameLimit.Color = nameField.IsLessThanLimit() ? nameFitsColor : nameTooLongColor;
    }

    private void ShowIcon()
    {
        foreach (Image image in displayIcon)
            image.ShowLoaded(KyMasterDataExItemIcon.Instance.Path(profileIconList.SelectedIconId())).BindTo(this);
    }

    private void DrawName()
    {
        if (randomNames.Count > 0) nameField.InputField.Text = randomNames[Randoms.Range(0, randomNames.Count)];
    }

    private void SubmitName()
    {
        SetWaiting(true);
        ObservableMasterData.Load<KyMasterDataNgword>()
            .Finally(static () => SetWaiting(false))
            .Subscribe(_ => CheckName(), Log.Exception)
            .BindTo(this);
    }

    private void CheckName()
    {
        if (!nameField.IsLessThanLimit()) MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
        else if (!MainUtility.CheckInputField(nameField.InputField, null))
            MainUtility.Tell(TX_HOME_COMMON_INFO, nameField.Text.Length == 0 ? TX_SIGNUP_ERROR_NAME_EMPTY : TX_SIGNUP_MSG_01);
        else
        {
            signUp10.SetActive(false);
            StartRoutine(PlayVideo());
        }
    }

    /// <summary>
    /// A film that the last try did not get to the end of is left out: it may have been what ended it. So is one that the player has seen
    /// before the name was refused.
    /// </summary>
    private IEnumerator PlayVideo()
    {
        bool isWanted = !WasVideoCutOff && !m_hasSeenVideo;
        WasVideoCutOff = false;
        signUp11.SetActive(isWanted);
        loading.SetActive(isWanted);
        while (isWanted && !tutorialVideoCtrl.IsReady)
        {
            if (tutorialVideoCtrl.VideoState == VideoState.Error)
            {
                tutorialVideoCtrl.ShowErrorDialog();
                yield break;
            }
            yield return null;
        }
        loading.SetActive(false);
        if (!isWanted || tutorialVideoCtrl.VideoPath.Length == 0)
        {
            signUp11.SetActive(false);
            signUp20.SetActive(true);
            yield break;
        }
        WasVideoCutOff = true;
        tutorialVideoCtrl.Play();
    }

    private void CreateUser()
    {
        btnLogin00Submit.Interactable = false;
        ReqAuth device = GameChannel.MakeReqAuth();
        var request = new ReqCreateUser
        {
            sno = device.sno,
            region = device.region,
            deviceInfo = device.deviceInfo,
            iconNo = profileIconList.SelectedIconId(),
            onetiemPass = "BlankTicket",
            name = nameField.Text,
            saveConnectAccountType = KyOrvData.GetSaveConnectAccountType(),
        };
        ObservableSocket.Request(request).Subscribe(OnCreated, OnRefused).BindTo(this);
    }

    private void OnCreated(ResCreateUser answer)
    {
        AskAboutStages().Subscribe(static _ => { }, Fail, LogIn).BindTo(this);

        void LogIn()
        {
            SetVisible(false);
            MainControl.Instance.Login(answer.userId);
        }

        void Fail(Exception error)
        {
            Log.Exception(error);
            LogIn();
        }
    }

    /// <summary>Another player may have built them, or the same one, whose account is lost.</summary>
    private static IObservable<Unit> AskAboutStages() => KyStageMakerDataHolder.HasLocalDataOfOthers()
        .Where(static areThere => areThere)
        .SelectMany(static _ => OutgameDialogManager.Instance.ShowConfirmCancelDialogAsObservable(
            GetText(SystemTextId.Check),
            GetText(SystemTextId.StagesOfOthers),
            GetText(SystemTextId.StagesDelete),
            GetText(SystemTextId.StagesKeep),
            handleBackButtonOnBlocking: false))
        .Where(static isUnwanted => isUnwanted)
        .SelectMany(static _ => KyStageMakerDataHolder.DeleteLocalData());

    /// <summary>It may be the name that the server does not take.</summary>
    private void OnRefused(Exception error)
    {
        btnLogin00Submit.Interactable = true;
        OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
        if (error is not ResultException) return;
        signUp20.SetActive(false);
        signUp10.SetActive(true);
    }
}
