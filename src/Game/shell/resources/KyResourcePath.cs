namespace Vandrix;

/// <summary>Where pictures are found.</summary>
public static class KyResourcePath
{
    /// <summary>"" without an element.</summary>
    public static string GetAttributeIcon(EAttributeType aAttribute) => aAttribute switch
    {
        EAttributeType.Fire => "Common/ui_cmn_icon_type_fire00",
        EAttributeType.Water => "Common/ui_cmn_icon_type_water00",
        EAttributeType.Tree => "Common/ui_cmn_icon_type_tree00",
        _ => "",
    };
}
