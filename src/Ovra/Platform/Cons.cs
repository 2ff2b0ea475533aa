/*
 * Holds shared names as constants, with one enum and neither state nor methods. Many keys take
 * their text from their own name through nameof, so renaming such a constant also changes the key
 * under which a value is looked up. Others spell their text out, and there the name may change
 * while the text may not. As constants they are copied into the code that uses them, so another
 * assembly sees a changed value only after it is built again.
 */
namespace Ovra.Platform;

/// <summary>The preference keys and the fixed texts that several screens share.</summary>
public static class Cons
{
    /// <summary>How the customer signed in; stored by name.</summary>
    public enum LoginType
    {
        /// <summary>
        /// Since the name is what gets stored, renaming a member would leave stored values that no
        /// longer match one. The numbers do not protect against that.
        /// </summary>
        OTP = 0,
        IDAAS = 1,
    }

    public const string splashVersionNumber = "2.0.13";
    /// <summary>
    /// The text differs from the name and contains a space. It has to be used through this
    /// constant, as nameof would give another key.
    /// </summary>
    public const string authUserMsisdn = "dynamic authUserMsisdn";
    /// <summary>
    /// Here too the key is the text exactly as spelt, not the constant's name. A changed letter
    /// would make a different key, and a value stored under this one would not be found.
    /// </summary>
    public const string PPID = "ContatcPrivacyIdentifier";
    public const int RatingDaysLimit = 30;
    public const string dashboardLog = "dashboard.txt";

    // What a payment token is asked for
    public const string CustomerCreate_CS = "Create";
    /// <summary>
    /// These texts follow no common pattern and cannot be worked out from the names of their
    /// constants: this one starts with "Flex", another with "PA".
    /// </summary>
    public const string Tokenize_CS = "Flex.generateKey";
    public const string CustomerCreatePaymentInstrument_CS = "CustomerPaymentInstrument.create";
    /// <summary>
    /// The text says only "Customer", though the name speaks of a payment instrument as the
    /// constants around it do.
    /// </summary>
    public const string CustomerUpdatePaymentInstrument_CS = "Customer.update";
    public const string CustomerPaymentInstruments_CS = "CustomerPaymentInstrument.getList";
    public const string CustomerDeletePaymentInstrument_CS = "CustomerPaymentInstrument.delete";
    public const string PayerAuthenticationSetup = "PA.DeviceData";

    // Keys that are named as they are spelt
    public const string splashCurrentHashKey = nameof(splashCurrentHashKey);
    /// <summary>
    /// Renaming this constant with an editor's tool would compile without a warning and still lose
    /// the saved value, because the key follows the name. To rename it safely, write the old text
    /// out in place of nameof.
    /// </summary>
    public const string splashSaveJsonResponse = nameof(splashSaveJsonResponse);
    /// <summary>
    /// Differs from the enum LoginType only in its first letter. This is a string, the key
    /// "loginType"; the enum holds the possible values.
    /// </summary>
    public const string loginType = nameof(loginType);
    public const string savedImagesCacheJSON = nameof(savedImagesCacheJSON);
    public const string savedImagesCacheLastCreationTime = nameof(savedImagesCacheLastCreationTime);
    public const string splashLanguage = nameof(splashLanguage);
    public const string selectedLanguage = nameof(selectedLanguage);
    public const string tariffPlan = nameof(tariffPlan);
    public const string classOfService = nameof(classOfService);
    public const string authUserPIN = nameof(authUserPIN);
    /// <summary>
    /// The two pairs of token keys are built differently: "RefreshAccessToken" here, "RefreshToken"
    /// for Eu2. Swapping the middle part of one name does not give the other.
    /// </summary>
    public const string loggedInUserKorAccessToken = nameof(loggedInUserKorAccessToken);
    public const string loggedInUserKorRefreshAccessToken = nameof(loggedInUserKorRefreshAccessToken);
    public const string loggedInUserEu2Token = nameof(loggedInUserEu2Token);
    public const string loggedInUserEu2RefreshToken = nameof(loggedInUserEu2RefreshToken);
    public const string localProfileName = nameof(localProfileName);
    public const string localProfileFirstName = nameof(localProfileFirstName);
    public const string localProfileLastName = nameof(localProfileLastName);
    public const string localProfilePicUrl = nameof(localProfilePicUrl);
    public const string loggedInUserBirthDate = nameof(loggedInUserBirthDate);
    /// <summary>
    /// The spelling is part of the key. Tidying it up would start a new, empty key beside the old
    /// one.
    /// </summary>
    public const string notificatinValueToCompare = nameof(notificatinValueToCompare);
    public const string newUnreadNotification = nameof(newUnreadNotification);
    public const string customDirectoryPathImagesMainMenu = nameof(customDirectoryPathImagesMainMenu);
    public const string loggedInUserReferalCode = nameof(loggedInUserReferalCode);
    public const string ReferalCodeReceived = nameof(ReferalCodeReceived);
    public const string latesMsisdnVidedEvizorJsonSerialized = nameof(latesMsisdnVidedEvizorJsonSerialized);
    public const string gameLifesToPlay = nameof(gameLifesToPlay);
    public const string gameCoins = nameof(gameCoins);
    public const string gameRestartType = nameof(gameRestartType);
    /// <summary>
    /// Unlike its neighbours this text is in capitals, and an ordinary string comparison does not
    /// match it with "bought".
    /// </summary>
    public const string BOUGHT = nameof(BOUGHT);
    public const string RatingCounterStartDate = nameof(RatingCounterStartDate);
    public const string RatingCounterEndDate = nameof(RatingCounterEndDate);
    public const string RatingfirstTimeIndicator = nameof(RatingfirstTimeIndicator);
    public const string rewardProfileFirstRegisteredDate = nameof(rewardProfileFirstRegisteredDate);
    public const string rewardTransferKcoinsLatestNumbers = nameof(rewardTransferKcoinsLatestNumbers);
    public const string isUserEligibleForKcoins = nameof(isUserEligibleForKcoins);
    public const string urbanAirshipChannelId = nameof(urbanAirshipChannelId);
    public const string hashedMsisdn = nameof(hashedMsisdn);
    public const string appUpdateOrNot = nameof(appUpdateOrNot);
    public const string lastVersionWhichShowedUpdateAppPopup = nameof(lastVersionWhichShowedUpdateAppPopup);
    public const string KorOrNot = nameof(KorOrNot);
    /// <summary>
    /// The profile is spread over separate keys that share only a prefix. Nothing here groups them,
    /// so code that clears or copies a profile has to name each one.
    /// </summary>
    public const string MarketPlaceUserProfileActivated = nameof(MarketPlaceUserProfileActivated);
    public const string MarketPlaceUserProfileID = nameof(MarketPlaceUserProfileID);
    public const string MarketPlaceUserName = nameof(MarketPlaceUserName);
    public const string MarketPlaceUserBirthdate = nameof(MarketPlaceUserBirthdate);
    public const string MarketPlaceUserLocation = nameof(MarketPlaceUserLocation);
    public const string MarketPlaceUserMsisdn = nameof(MarketPlaceUserMsisdn);
    public const string MarketPlaceUserContactPrivacy = nameof(MarketPlaceUserContactPrivacy);
    public const string MarketPlaceUserImgUrl = nameof(MarketPlaceUserImgUrl);
    public const string allCustomerPaymentInstrumentsJson = nameof(allCustomerPaymentInstrumentsJson);
    /// <summary>
    /// Tickets and draws have parallel keys for id, serial code and QR picture, so a value stored
    /// for one does not touch the other.
    /// </summary>
    public const string TicketEventId = nameof(TicketEventId);
    public const string DrawEventId = nameof(DrawEventId);
    public const string TicketEventSerialCode = nameof(TicketEventSerialCode);
    public const string DrawEventSerialCode = nameof(DrawEventSerialCode);
    public const string TicketEventQRBase64 = nameof(TicketEventQRBase64);
    /// <summary>
    /// The extra "t" in the name breaks the pattern of its neighbours and is part of the key.
    /// </summary>
    public const string DrawtEventQRBase64 = nameof(DrawtEventQRBase64);
    public const string DateDisplayedSurprisePromoPopup = nameof(DateDisplayedSurprisePromoPopup);
    public const string showTutorial = nameof(showTutorial);

    // Left by earlier versions: no screen uses them today. The keys may still stand in a customer's file, so none is given away anew.
    public const string welcomeScreenSettingsDetection = "welcomeScreenComingFromSettingsDetection";
    public const string TRANSFERED = "";
    public const string categoriesDropDown = "categories",
        subCategoriesDropDown = "subCategories";
    /// <summary>
    /// HTTP method names are case-sensitive, so the capitals matter.
    /// </summary>
    public const string API_POST_METHOD = "POST",
        API_GET_METHOD = "GET",
        API_PATCH_METHOD = "PATCH",
        API_DELETE_METHOD = "DELETE";
    /// <summary>
    /// All three have the same text, so the value cannot tell which was meant, and a switch with
    /// two of them as cases would not compile.
    /// </summary>
    public const string ProcessPaymentWithDefaultCard_CS = "Payment.process",
        ProcessPaymentWithSavedCard_CS = "Payment.process",
        ProcessPaymentWithTokenizedCard_CS = "Payment.process";
    /// <summary>
    /// The keys from here on also follow their names. A rename would release the old text, which
    /// this group exists to keep taken.
    /// </summary>
    public const string splashMsisdn = nameof(splashMsisdn);
    public const string splashEmptyHashKey = nameof(splashEmptyHashKey);
    public const string spareTyre_headerSplash = nameof(spareTyre_headerSplash);
    public const string spareTyre_bodySplash = nameof(spareTyre_bodySplash);
    public const string fbId = nameof(fbId);
    public const string fbAuthToken = nameof(fbAuthToken);
    public const string fbName = nameof(fbName);
    public const string fbSurname = nameof(fbSurname);
    public const string fbBirthday = nameof(fbBirthday);
    public const string refererMsisdn = nameof(refererMsisdn);
    /// <summary>
    /// Only "Sell" sets this apart from latesMsisdnVidedEvizorJsonSerialized above; they are two
    /// separate keys.
    /// </summary>
    public const string latesMsisdnVidedEvizorSellJsonSerialized = nameof(latesMsisdnVidedEvizorSellJsonSerialized);
    public const string maxPointsAmount = nameof(maxPointsAmount);
    public const string gameProfileUrl = nameof(gameProfileUrl);
    public const string isGameRestart = nameof(isGameRestart);
    public const string refreshTokenCounter = nameof(refreshTokenCounter);
    /// <summary>
    /// The counterpart BOUGHT stands among the keys further up, so the two are not to be handled as
    /// one group.
    /// </summary>
    public const string SOLD = nameof(SOLD);
    public const string KorvanetClient = nameof(KorvanetClient);
    public const string NonKorvanetClient = nameof(NonKorvanetClient);
    public const string CUSTOMER_ID = nameof(CUSTOMER_ID);
    public const string CUSTOMER_TOKEN = nameof(CUSTOMER_TOKEN);
    public const string CyberSource_Token = nameof(CyberSource_Token);
    public const string TopUpMe = nameof(TopUpMe);
    /// <summary>
    /// A new key must differ from the texts of this group as well as from those above. The compiler
    /// rejects a repeated constant name, but not a repeated text.
    /// </summary>
    public const string TopUpFriend = nameof(TopUpFriend);
}
