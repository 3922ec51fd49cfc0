using Main.Util;

namespace Main.Battle.Common;

/// <summary>The rule that bars kinds of card skills, with a box for each kind.</summary>
public sealed class RegulationComponentCardType : RegulationRow
{
    /// <summary>Holds the boxes, in the order of the kinds.</summary>
    public SceneObject m_fold = null!;

    private IEnumerable<(Toggle Box, int Kind)> Boxes =>
        m_fold.GetComponentsInChildren<Toggle>(includeInactive: true).Zip(MainUtility.GetCardSortTypeList());

    protected override void StartStep()
    {
        base.StartStep();
        foreach ((Toggle box, int kind) in Boxes)
            box.ValueChanged.Add(isBarred =>
            {
                Item.options.Remove(kind);
                if (isBarred) Item.options.Add(kind);
                HomeUtilBase.PlaySwitch(isBarred);
            });
    }

    protected override void Refresh()
    {
        m_fold.SetActive(Item.available);
        foreach ((Toggle box, int kind) in Boxes)
        {
            box.SetSilently(Item.options.Contains(kind));
            box.Interactable = Item.editable;
        }
    }
}
