/*
 * Carries one part of the terms and the player's answer to it, in lists that SetTermsOfService
 * sends and GetTermsOfService gets back.
 */
namespace Vandrix;

/// <summary>What the player has answered to one part of the terms.</summary>
public sealed class ORVTermsOfService
{
    /// <summary>One of <see cref="ORVTermsOfServiceCategory"/>.</summary>
    public string category = "";
    /// <summary>
    /// Crosses to the native library as "Y" for true and "N" for false.
    /// </summary>
    public bool answer;
    public string firstDate = "", modDate = "";
}

public static class ORVTermsOfServiceCategory
{
    public const string CATEGORY_AGREED_APPLICATION_TERMS = "agreedApplicationTerms";
    public const string CATEGORY_AGREED_PRIVACY_COLLECTION = "agreedPrivacyCollection";
    public const string CATEGORY_AGREED_PROVIDE_BRIMEL_WITH_PRIVACY = "agreedProvideBrimelWithPrivacy";
    public const string CATEGORY_AGREED_PROVIDE_TESSORA_WITH_PRIVACY = "agreedProvideTessoraWithPrivacy";
    public const string CATEGORY_AGREED_PROVIDE_BI_WITH_PRIVACY = "agreedProvideBIWithPrivacy";
}
