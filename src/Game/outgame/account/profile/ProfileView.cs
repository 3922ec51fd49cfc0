/*
 * Edits the player's name, main icon, favourite icons and labels as unsaved copies in the tmp
 * fields. BeforeDisplay loads the data and fills these copies from the user, and Initialize draws
 * them. The selection views get the present choice before they open, the Select methods take a new
 * one, and Initialize runs again on the way back. SubmitButtonInteractable compares the copies
 * with the user data to decide whether there is anything to save; the saving itself starts in
 * Submit.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;

namespace Main.Account.Profile;

/// <summary>What others see of the player, to be changed: name, icons and labels. Changes go to the server together.</summary>
public sealed partial class ProfileView : MainContentView
{
    public CorrectedInputField nameField = null!;

    /// <summary>In an older layout, which has all icons on this screen.</summary>
    public ProfileIconList? profileIconList;
    public Button btnSubmit = null!;
    public Image mainIcon = null!;
    /// <summary>
    /// Optional like the other two buttons of this sort: StartStep adds a handler only to those
    /// that the layout has.
    /// </summary>
    public Button? toSelectMainIconButton;
    public ProfileFavoriteIconList favoriteIconList = null!;
    public Button? toSelectFavoriteIconButton;
    public ProfileSelectMainIconView selectMainIconView = null!;
    public ProfileSelectFavoriteIconView selectFavoriteIconView = null!;
    public ProfileSelectFavoriteProfileLabelView selectFavoriteProfileLabelView = null!;

    /// <summary>The heading of the labels, and the room below it.</summary>
    public SceneObject? favoriteProfileLabelTop, favoriteProfileLabelTopAfterSpase;
    public ProfileFavoriteLabelList favoriteProfileLabelList = null!;
    public Button? toSelectFavoriteProfileLabelButton;

    // What the player has chosen and not saved yet.
    private string tmpName = "";
    private int tmpIconNo;
    /// <summary>
    /// After BeforeDisplay both have at least the full number of places, with 0 for an empty one.
    /// </summary>
    private int[] tmpFavoriteIconNoList = [], tmpFavoriteProfileLabelNoList = [];
    private IDisposable? m_iconLoad;

    /// <summary>
    /// The two parameters are independent: the first turns on the main icon and the row of
    /// favourite icons, the second the labels.
    /// </summary>
    public bool IsNewLayout => Layout.param1 > 0;
    public bool IsEnabledOfProfileLabel => Layout.param2 > 0;

    private static KyMasterDataAllRecord Layout => KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_VIEW_LAYOUT);
    private static structure.User? User => ObservableUserData.User;

    /// <summary>Empty places at the end make no difference.</summary>
    public static bool IsDifferenceFavoriteIconNoList(int[]? x, int[]? y) => FavoriteRow.Differ(x, y);
    public static bool IsDifferenceFavoriteProfileLabelNoList(int[]? x, int[]? y) => FavoriteRow.Differ(x, y);

    /// <summary>A row with all its places.</summary>
    public static int[] CreateFavoriteIcons(List<int> icons) => FavoriteRow.Fill(icons, FavoriteRow.IconPlaces);
    /// <summary>
    /// Two labels in a row of five places become those two numbers and three zeros. The result is a
    /// new array, so editing it leaves the user data alone.
    /// </summary>
    public static int[] CreateFavoriteProfileLabels(List<int> labels) => FavoriteRow.Fill(labels, FavoriteRow.LabelPlaces);

    /// <summary>
    /// Only stores the choice. The picture and the submit button follow when Initialize runs on the
    /// return to this screen; the two methods below work the same way.
    /// </summary>
    public void SelectMainIconNo(int iconNo) => tmpIconNo = iconNo;
    public void SelectFavoriteIconNoList(int[] favoriteIconNoList) => tmpFavoriteIconNoList = favoriteIconNoList;
    public void SelectFavoriteProfileLabelNoList(int[] favoriteProfileLabelNoList) =>
        tmpFavoriteProfileLabelNoList = favoriteProfileLabelNoList;

    /// <summary>
    /// For a choice made without leaving this screen: no Initialize follows, so the selection and
    /// the button are brought up to date here.
    /// </summary>
    public void SelectProfileIcon(int iconId)
    {
        if (profileIconList != null) profileIconList.UpdateSelection(iconId);
        tmpIconNo = iconId;
        SubmitButtonInteractable();
    }

    /// <summary>
    /// A part that the layout does not use gives Observable.Return, which completes at once and so
    /// does not hold up WhenAll. The user is read only after the loads, and unsaved choices of an
    /// earlier visit are overwritten.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.EXITEM),
        ObservableMasterData.Load<KyMasterDataExItemProfileLabel>(),
        LoadIcons(),
        IsNewLayout ? ObservableUserData.GetFavoriteIcons() : Observable.Return(Unit.Default),
        IsEnabledOfProfileLabel ? ObservableUserData.GetFavoriteProfileLabels() : Observable.Return(Unit.Default)).ThenShow(() =>
    {
        nameField.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_TEXT_LIMIT).param1;
        (tmpName, tmpIconNo) = (User!.name, User.iconNo);
        tmpFavoriteIconNoList = CreateFavoriteIcons(User.favoriteIcon);
        tmpFavoriteProfileLabelNoList = CreateFavoriteProfileLabels(User.favoriteProfileLabel);
        Initialize();
    });

    /// <summary>
    /// The tmp fields are not read from the user again here, or each trip to a selection view would
    /// lose what was chosen there and what was typed before.
    /// </summary>
    public override void BeforeDisplayOnBack(MainContentView? preview) => Initialize();

    internal static IObservable<Unit> LoadIcons() => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.Load<KyMasterDataExItemIcon>(),
        ObservableMasterData.Load<KyMasterDataNgword>(),
        ObservableUserData.GetIcon(true)).Select(static _ => Unit.Default);

    protected override void StartStep()
    {
        btnSubmit.OnClickUnique(_ => Submit()).BindTo(this);
        nameField.OnValueChanged(text =>
        {
            // Kept beside the field so that Initialize can put the unsaved name back.
            tmpName = text;
            SubmitButtonInteractable();
        });
        if (toSelectMainIconButton != null) toSelectMainIconButton.Click.Add(() =>
        {
            // The selection starts from the unsaved icon, not the saved one, and must have it
            // before Show. The two handlers below do the same with their rows.
            selectMainIconView.newMainIconNo = tmpIconNo;
            selectMainIconView.Show();
        });
        if (toSelectFavoriteIconButton != null) toSelectFavoriteIconButton.Click.Add(() =>
        {
            selectFavoriteIconView.Setup(tmpFavoriteIconNoList);
            selectFavoriteIconView.Show();
        });
        if (toSelectFavoriteProfileLabelButton != null) toSelectFavoriteProfileLabelButton.Click.Add(() =>
        {
            selectFavoriteProfileLabelView.Setup(tmpFavoriteProfileLabelNoList);
            selectFavoriteProfileLabelView.Show();
        });
        base.StartStep();
    }

    protected override void DestructionStep()
    {
        m_iconLoad?.Dispose();
        base.DestructionStep();
    }

    private void Initialize()
    {
        nameField.InputField.Text = tmpName;
        if (profileIconList != null) profileIconList.SetData();
        SubmitButtonInteractable();
        if (IsNewLayout)
        {
            // Ends the load of the icon shown before, so that it can't finish late and cover the
            // new one.
            m_iconLoad?.Dispose();
            m_iconLoad = mainIcon.ShowLoaded(KyMasterDataExItemIcon.GetRecordById(tmpIconNo)?.Path());
            // Without a click handler the row is only looked at: its buttons are not interactable.
            favoriteIconList.SetData(tmpFavoriteIconNoList, null);
        }
        if (IsEnabledOfProfileLabel)
        {
            favoriteProfileLabelList.SetData(tmpFavoriteProfileLabelNoList, null);
            return;
        }
        // Reached only when labels are turned off; their heading and the room below it would
        // otherwise stand over nothing.
        if (favoriteProfileLabelTop != null) favoriteProfileLabelTop.SetActive(false);
        if (favoriteProfileLabelTopAfterSpase != null) favoriteProfileLabelTopAfterSpase.SetActive(false);
    }

    private void SubmitButtonInteractable()
    {
        // Without user data there is nothing to compare with, so the button keeps its state.
        if (User is not { } user) return;
        // One difference is enough. An empty name does not count as one, but another change still
        // turns the button on, and Submit checks the name itself. The rows here are padded and the
        // user's may be shorter, yet [7, 0, 0] and [7] count as equal.
        btnSubmit.Interactable = (tmpName.Length > 0 && tmpName != user.name)
            || tmpIconNo != user.iconNo
            || IsDifferenceFavoriteIconNoList(tmpFavoriteIconNoList, [.. user.favoriteIcon])
            || IsDifferenceFavoriteProfileLabelNoList(tmpFavoriteProfileLabelNoList, [.. user.favoriteProfileLabel]);
    }
}
