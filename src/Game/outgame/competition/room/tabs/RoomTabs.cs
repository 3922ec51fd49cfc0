namespace Main.Competition;

/// <summary>What the lists below the room's tabs share.</summary>
internal static class RoomTabs
{
    /// <summary>So many lines of chat and battles are kept.</summary>
    public static int LengthLimit => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_LIST_LIMIT).param1;

    /// <summary>The rows that it takes when the tabs are folded open: none has to be made on the way.</summary>
    public static int RowsOf(CompeTopBtnExpansion expansion, float rowHeight) =>
        Math.Max(1, (int)MathF.Ceiling(expansion.MaxScrollHeight / rowHeight)) + 1;
}
