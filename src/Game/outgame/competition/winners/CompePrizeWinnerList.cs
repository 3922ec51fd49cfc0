using Main.Common;

namespace Main.Competition;

/// <summary>The prizes of a finished competition in their groups.</summary>
public sealed class CompePrizeWinnerList : CustomListViewHeight<CompePrizeWinnerComponent, CompePrizeWinnerItem>
{
    public void SetData(List<CompePrizeWinnerItem> itemList)
    {
        StartUp();
        DataSource = new(itemList);
    }
}
