/*
 * Fills a window with one medal slot and the medals that the player can spend, and reports whether
 * the medal is to be changed. StartStep wires the buttons and the toggle and leaves the window
 * hidden; BeforeOpen then redraws it from a Context, so that nothing is left over from the slot
 * shown before. The decide button sends a Result with the toggle's state and closes the window,
 * while the cancel button only closes it. The nested template records hold the widgets and write
 * their texts, and AutoChangeToggle also keeps the rule for when repeated changes may be switched
 * on.
 */
using System.Globalization;
using System.Reactive.Disposables;
using Main.Util;
using Main.Windows;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Vandrix;

/// <summary>Shows the medal in a slot and the medals that the player can spend, and asks whether to change it.</summary>
public sealed class MedalChangeDialog : BaseWindowCallback<MedalChangeDialog.Context, MedalChangeDialog.Result>
{
    private const string Nothing = "ー";

    public Equipment m_Equipment = new();
    public Possession m_Possession = new();
    public Button m_ButtonDecide = null!, m_ButtonCancel = null!;
    public SceneObject m_MedalEnough = null!, m_MedalNotEnough = null!;
    public Reference m_Reference = new();
    public AutoChangeToggle autoChangeToggle = new();

    /// <summary>
    /// Holds the picture loads of the current opening, so that they can be dropped together.
    /// </summary>
    private readonly CompositeDisposable m_loads = [];

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_ButtonCancel.Click.Add(Close);
        m_ButtonDecide.Click.Add(() =>
        {
            // The toggle is read at the moment of the click, and the result is handed over before
            // the window closes.
            DoSubmitDelegate(new Result(IsDecide: true, autoChangeToggle.CanAutoChange));
            Manager.CloseWindow();
        });
        autoChangeToggle.Initialize(GetComponent<HomeUtil>());
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Context item)
    {
        // Searched by medalIndex and not by place in the list, so a slot without an entry gives
        // null. It is then looked up as id 0, and the medal! below relies on that id having no
        // record.
        HeroMedalInfo? medal = item.heroMedalInfos.Find(worn => worn.medalIndex == item.heroMedalIndex);
        KyMasterDataHeroMedalRecord? row = KyMasterDataHeroMedal.Instance.GetRecord(medal?.medalId ?? 0);
        // Clear drops the loads of the last opening, so that a late picture can't land on the new
        // slot, and leaves the collection usable. Dispose would make it throw away each later load
        // as soon as it is added.
        m_loads.Clear();
        m_loads.Add(m_Equipment.m_ImageIcon.ShowLoaded(row?.FilePathIcon));
        m_Equipment.m_TitleName.Text = row?.TextName ?? Nothing;
        m_Equipment.m_ImageLevel.Text = row?.TextLevel ?? "";
        m_Equipment.m_ImageLevelBase.Enabled = row is not null;
        m_Equipment.m_ImageEmptyText.Enabled = row is null;
        // The count takes in the medal itself and so is at least 1: with two blue medals and a
        // green one worn, a blue medal passes 2 and the green one 1.
        if (row is null) ShowEmptySlot();
        else ShowMedal(row, medal!.medalColor, item.heroMedalInfos.Count(other => other.medalColor == medal.medalColor));

        // A hero's own medals carry the hero's id as their type, and the free ones carry 0.
        int own = item.CountOf(item.heroId), free = item.CountOf(0);
        m_Possession.m_Medals[0].Show(KyMasterDataUtility.GetUserMedalName(item.heroRecord), Format(TX_MEDAL_USER_MEDAL_REMAINING, own));
        m_Possession.m_Medals[1].Show(KyMasterDataUtility.GetUserMedalName(0), Format(TX_MEDAL_USER_MEDAL_REMAINING, free));
        autoChangeToggle.SetVisibility(own + free, item.autoChangeToggleForceOff);

        // One medal of either kind will do: 0 own and 1 free unlock the decide button, 0 and 0
        // lock it and show the other notice.
        bool isEnough = own + free > 0;
        m_MedalEnough.SetActive(isEnough);
        m_MedalNotEnough.SetActive(!isEnough);
        m_ButtonDecide.Interactable = isEnough;
    }

    /// <summary>
    /// The window won't be filled again, so here the collection itself may be closed for good.
    /// </summary>
    protected override void DestructionStep() => m_loads.Dispose();

    /// <summary>
    /// The invariant culture keeps numbers written alike whatever the device's language is; only
    /// the text itself is translated.
    /// </summary>
    private static string Format(TEXT_ID_MAIN text, params object[] values) =>
        string.Format(CultureInfo.InvariantCulture, KyMasterDataText.GetText(text), values);

    private static string NameOf(HeroMedalInfo.Color colour) => colour switch
    {
        HeroMedalInfo.Color.BLUE => KyMasterDataText.GetText(TX_MEDAL_COLOR_BLUE),
        HeroMedalInfo.Color.PURPLE => KyMasterDataText.GetText(TX_MEDAL_COLOR_PURPLE),
        HeroMedalInfo.Color.YELLOW => KyMasterDataText.GetText(TX_MEDAL_COLOR_YELLOW),
        HeroMedalInfo.Color.GREEN => KyMasterDataText.GetText(TX_MEDAL_COLOR_GREEN),
        _ => Nothing,
    };

    private void ShowMedal(KyMasterDataHeroMedalRecord row, HeroMedalInfo.Color colour, int ofThatColour)
    {
        // The number of medals of one colour is used directly as the enum's value, so the members
        // of MedalColorBonus must keep matching that count.
        var bonus = (MedalColorBonus)ofThatColour;
        m_loads.Add(m_Equipment.m_ImageBG.ShowLoaded(KyMasterDataHeroMedalRecord.GetFilePathColor(colour)));
        m_Equipment.m_Abilitys[0].Show(row.TextAbilityInfo, row.TextAbilityBasicValue());
        m_Equipment.m_Abilitys[1].Show(Format(TX_MEDAL_COLOR_BONUS, NameOf(colour)), row.TextAbilityColorBonusValue(bonus));
        m_Equipment.m_AbilityValueTotal.Text = row.TextAbilityValue(bonus);
    }

    /// <summary>
    /// Overwrites each text that ShowMedal sets, since the window may still show the medal of
    /// another slot.
    /// </summary>
    private void ShowEmptySlot()
    {
        string zero = Format(TX_MEDAL_ABILITY_VALUE_FORMAT, 0);
        m_Equipment.m_ImageBG.ShowLoaded(null, m_Reference.m_EmptyMedalBG);
        foreach (Equipment.Ability ability in m_Equipment.m_Abilitys) ability.Show(Nothing, zero);
        m_Equipment.m_AbilityValueTotal.Text = zero;
    }

    /// <param name="heroMedalInfos">the medals of the costume</param>
    /// <param name="userMedalInfos">those that the player can spend</param>
    public sealed record Context(
        int heroId, int heroCostumeNo, int heroMedalIndex, List<HeroMedalInfo> heroMedalInfos, List<UserMedalInfo> userMedalInfos,
        KyMasterDataHeroRecord heroRecord, bool autoChangeToggleForceOff)
    {
        /// <summary>
        /// The count of the first entry of that type, or 0 if the player has none.
        /// </summary>
        public int CountOf(int medalType) => userMedalInfos.Find(owned => owned.medalType == medalType)?.count ?? 0;
    }

    public readonly record struct Result(bool IsDecide, bool CanAutoChange);

    [TemplateRecord]
    public sealed class Reference
    {
        public Sprite? m_EmptyMedalBG;
    }

    /// <summary>The medal in the slot.</summary>
    [TemplateRecord]
    public sealed class Equipment
    {
        public TextLabel m_TitleName = null!, m_ImageLevel = null!, m_ImageEmptyText = null!, m_AbilityValueTotal = null!;
        public Image m_ImageBG = null!, m_ImageIcon = null!, m_ImageLevelBase = null!;

        /// <summary>Its own, and the bonus of its colour.</summary>
        public Ability[] m_Abilitys = [];

        [TemplateRecord]
        public sealed class Ability
        {
            public TextLabel m_Ability = null!, m_Value = null!;

            public void Show(string name, string value) => (m_Ability.Text, m_Value.Text) = (name, value);
        }
    }

    /// <summary>What the player can spend: the hero's own medals, and the free ones.</summary>
    [TemplateRecord]
    public sealed class Possession
    {
        /// <summary>
        /// Needs at least two rows: BeforeOpen writes the hero's own medals to the first and the
        /// free ones to the second.
        /// </summary>
        public Medal[] m_Medals = [];

        [TemplateRecord]
        public sealed class Medal
        {
            public TextLabel m_Name = null!, m_Value = null!;

            public void Show(string name, string count) => (m_Name.Text, m_Value.Text) = (name, count);
        }
    }

    /// <summary>Lets medals be changed until a good one comes.</summary>
    [TemplateRecord]
    public sealed class AutoChangeToggle
    {
        public SceneObject root = null!;
        public TextLabel message = null!;
        public Toggle toggle = null!;

        private HomeUtil? homeUtil;

        /// <summary>Only the player's own switching is warned of.</summary>
        public bool CanAutoChange { get => toggle.IsOn; set => toggle.SetSilently(value); }

        /// <summary>
        /// To be called once, as StartStep does: a second call would add a second handler, and the
        /// notice would open twice for one tap.
        /// </summary>
        public void Initialize(HomeUtil? homeUtil)
        {
            this.homeUtil = homeUtil;
            toggle.ValueChanged.Add(isOn =>
            {
                if (isOn) OpenConfirmDialog();
            });
        }

        /// <summary>
        /// Takes the limits from master data at each call. If 10 medals are needed, 4 own and 5
        /// free make 9, so the toggle is locked and switched off; with 10 it can be used and keeps
        /// its last state, unless forceOff clears it.
        /// </summary>
        public void SetVisibility(int totalMedalCount, bool forceOff)
        {
            KyMasterDataAllRecord stop = KyMasterDataAll.GetRequired(vdx_Param_All_ID.MEDAL_CHANGE_AUTO_STOP_CONDITION);
            int needed = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.MEDAL_CHANGE_CAN_AUTO_CHANGE_COUNT).param1;
            root.SetActive((int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.MEDAL_CHANGE_AUTO_TOGGLE_VISIBILITY).param1 == 1);
            message.Text = Format(TX_MAIN_MEDAL_AUTO_CHANGE, (int)stop.param2, (int)stop.param1, needed);
            toggle.Interactable = totalMedalCount >= needed;
            // A locked toggle must not stay on, because the decide button reports its state even
            // when the player can't reach it. The setter is silent, so no notice opens here.
            if (!toggle.Interactable || forceOff) CanAutoChange = false;
        }

        /// <summary>
        /// Only informs: there is no action behind the button, and the toggle stays on when the
        /// notice is closed.
        /// </summary>
        public void OpenConfirmDialog()
        {
            if (homeUtil != null) homeUtil.SE_UI_WINDOW_OPEN00();
            OutgameDialogManager.Instance.ShowInfomationDialog(
                KyMasterDataText.GetText(TX_MEDAL_CHANGE_TITLE),
                KyMasterDataText.GetText(TX_MAIN_MEDAL_AUTO_CHANGE_CONFIRM_MESSAGE),
                okAction: null,
                KyMasterDataText.GetText(TX_HOME_COMMON_CLOSE));
        }
    }
}
