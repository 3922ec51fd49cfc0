/*
 * A dialog that edits a FilterInfo of its own and hands it over only on Submit. BeforeOpen builds
 * it from the stored filter and sets the controls to match; toggles and drop-down then write into
 * it. Submit stores it in ObservableUserData, saves it as JSON, reports true and closes. Both
 * opening and resetting replace the object, so the toggles reach its lists through functions.
 * StartStep has to register the toggles first, since MakeToggleStatus walks through tglList.
 */
using System.Text.Json;
using Main.CacheData;
using Main.Common;
using Main.Util;
using CardList = Main.Account.DeckEdit.CardList;

namespace Main.Windows;

/// <summary>Narrows and orders the card list. A value is chosen while its toggle is off.</summary>
public sealed class CardFilter : BaseWindowCallback<VoidItem, bool>
{
    /// <summary>Attributes and kinds of skills are numbered in tens.</summary>
    private const int Tens = 10;

    /// <summary>
    /// The position is the number of the CardList.SortType that an option selects, so the order has
    /// to match that enum.
    /// </summary>
    private static readonly TEXT_ID_MAIN[] s_orders =
    [
        TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_01, TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_02, TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_03,
        TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_04, TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_05, TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_06,
        TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_07, TEXT_ID_MAIN.TX_SEARCH_CARD_SORT_08,
    ];

    public Toggle tglAttr01 = null!, tglAttr02 = null!, tglAttr03 = null!;
    public Toggle tglRare01 = null!, tglRare02 = null!, tglRare03 = null!, tglRare04 = null!;
    public Image imgRare01 = null!, imgRare02 = null!, imgRare03 = null!, imgRare04 = null!;
    public Toggle tglSkillType01 = null!, tglSkillType02 = null!, tglSkillType03 = null!, tglSkillType04 = null!;
    public Toggle tglSkillType05 = null!, tglSkillType06 = null!, tglSkillType07 = null!, tglSkillType08 = null!;
    public Toggle tglSkillType09 = null!, tglSkillType10 = null!, tglSkillType11 = null!;
    public Button btnReset = null!, btnSubmit = null!;
    public DropDown drdSort = null!;

    /// <summary>
    /// Chosen fetches the list anew on each call. A list kept from StartStep would belong to a
    /// filter that has since been replaced.
    /// </summary>
    private readonly List<(Toggle Toggle, int Value, Func<List<int>> Chosen)> tglList = [];
    /// <summary>
    /// True while MakeToggleStatus sets the toggles, so that their handlers neither change the
    /// lists nor play a sound.
    /// </summary>
    private bool disableValueChanged;
    private CardList.FilterInfo m_CardFilterTemp = new();

    public void UpdateFilter(bool on, int value, List<int> filtered)
    {
        if (disableValueChanged) return;
        // Switching on takes the value out of the list and switching off puts it in, at most once.
        if (on) filtered.Remove(value);
        else if (!filtered.Contains(value)) filtered.Add(value);
        HomeUtilBase.PlaySwitch(!on);
    }

    public void OnAllOn()
    {
        // The new filter has to be in place before the toggles are set from it.
        m_CardFilterTemp = new CardList.FilterInfo();
        MakeToggleStatus();
    }

    protected override void StartStep()
    {
        base.StartStep();
        AddGroup(() => m_CardFilterTemp.Attr, Tens, tglAttr01, tglAttr02, tglAttr03);
        AddGroup(() => m_CardFilterTemp.Rare, 1, tglRare01, tglRare02, tglRare03, tglRare04);
        AddGroup(
            () => m_CardFilterTemp.SkillType, Tens, tglSkillType01, tglSkillType02, tglSkillType03, tglSkillType04, tglSkillType05,
            tglSkillType06, tglSkillType07, tglSkillType08, tglSkillType09, tglSkillType10, tglSkillType11);
        btnReset.Click.Add(OnAllOn);
        btnSubmit.Click.Add(Submit);
        drdSort.ValueChanged.Add(index =>
        {
            m_CardFilterTemp.SortType = (CardList.SortType)index;
            drdSort.SetScrollPosition();
        });
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen()
    {
        foreach ((int index, Image stars) in new[] { imgRare01, imgRare02, imgRare03, imgRare04 }.Index())
            stars.ShowLoaded(KyMasterDataCardRecord.ImageRarity(index + KyMasterDataCard.RARITY_N), stars.Sprite);
        // Toggles change this object, and ObservableUserData.CardFilter is assigned only in
        // Submit.
        m_CardFilterTemp = new CardList.FilterInfo(ObservableUserData.CardFilter);
        // The options have to exist before MakeToggleStatus selects one of them.
        MakeDropDownItems();
        MakeToggleStatus();
    }

    /// <param name="step">the first toggle's value, and what each further one adds</param>
    private void AddGroup(Func<List<int>> chosen, int step, params Toggle[] toggles)
    {
        foreach ((int index, Toggle toggle) in toggles.Index())
        {
            // Values start at one step, not at 0: tglAttr02 stands for 2 * 10 = 20, tglRare03 for
            // 3 and tglSkillType11 for 110.
            int value = (index + 1) * step;
            tglList.Add((toggle, value, chosen));
            toggle.ValueChanged.Add(on => UpdateFilter(on, value, chosen()));
        }
    }

    private void MakeDropDownItems()
    {
        // The options are built on the first opening and kept for later ones.
        if (drdSort.Options.Count > 0) return;
        foreach (TEXT_ID_MAIN order in s_orders) drdSort.Options.Add((KyMasterDataText.GetText(order), null));
        drdSort.RefreshShownValue();
    }

    private void MakeToggleStatus()
    {
        disableValueChanged = true;
        // Setting IsOn may raise ValueChanged, whose handler would edit the very lists being read
        // here; the flag around the loop prevents that.
        foreach ((Toggle toggle, int value, Func<List<int>> chosen) in tglList) toggle.IsOn = !chosen().Contains(value);
        drdSort.SetValueWithScroll((int)m_CardFilterTemp.SortType);
        disableValueChanged = false;
    }

    private void Submit()
    {
        // Stored before the callback, so that whoever is told of the submit already finds the new
        // filter.
        ObservableUserData.CardFilter = m_CardFilterTemp;
        KySave.SaveHomeValue(ESaveId.HomeCardFilter, JsonSerializer.Serialize(m_CardFilterTemp));
        DoSubmitDelegate(true);
        Close();
    }
}
