namespace Lanternwood.Game;

/// <summary>The client of the maker's operations backend. So far it reads the envelope that all the maker's servers reply in.</summary>
public static class CorvaneTracker {
    public static void Init() { }
    public static void ReloadNeededSave() { }
    public static void PostRequestAds(AdsType adsType, string adsScene, bool isReady) { }
    public static void PostShowAds(AdsUnit unit, string adsScene, int duration) { }
    public static void PostCloseAds(AdsUnit unit, string adsScene, int duration) { }
    public static void PostClickAds(AdsUnit unit, string adsScene, int duration) { }

    public static CorvaneHttpResponse ConvertToCorvaneHttpResponse(HttpResponse response, int specSuccessCode) {
        var reply = new CorvaneHttpResponse { specSuccessCode = specSuccessCode };
        if (response.IsAnyError) {
            reply.IsHttpError = true;
            reply.resultCode = response.ResponseCode == 0 ? CorvaneHttpResponse.NoAnswer : (int)response.ResponseCode;
            reply.errorMessage = response.ErrorMessage;
            return reply;
        }
        var document = new ToleranceJsonData(Json.Parse(response.Text));
        if (document.HasError) {
            reply.resultCode = CorvaneHttpResponse.NotJson;
            // Without the text itself: this message is passed on to analytics.
            reply.errorMessage = "Can not parse json from the reply";
            return reply;
        }
        reply.resultCode = int.TryParse(document["resultCode"].AsString, out int code) ? code : CorvaneHttpResponse.NoResultCode;
        reply.data = document["data"];
        reply.errorMessage = document["resultMessage"].AsString;
        return reply;
    }
}
