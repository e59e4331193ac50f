using System.Net;

namespace Lanternwood.Services;

/// <summary>Each account's best score in each ranking, week by week, and the web page that lists them.</summary>
public sealed class RankService(ServiceContext context, PublisherApi api) : IService {
    private const string Kind = "ranking";
    private const int MostRows = 50, DaysInPeriod = 7;

    private sealed record Entry(string UserId, string Name, int Score);

    public IEnumerable<Route> Routes => [
        api.LoggedIn(BasePaths.Accounts + "UploadScore", UploadScore),
        api.LoggedIn(BasePaths.Accounts + "GetUserRank", GetUserRank),
        new("/ranking/index", Page),
    ];

    private ServiceReply UploadScore(ServiceRequest request, Account account) {
        if (!int.TryParse(request["score"], out int score)) return PublisherApi.Reply(PublisherCode.BadRequest);
        string ranking = RecordId(request["rankingid"], context.WeekStart);
        var entries = Read(ranking);
        if (!entries.Exists(entry => entry.UserId == account.Id && entry.Score >= score)) {
            // The sort is stable: of equal scores the earlier one stays ahead.
            var changed = entries.Where(entry => entry.UserId != account.Id).Append(new Entry(account.Id, account.Name, score));
            context.State.Write(Kind, ranking, changed.OrderByDescending(static entry => entry.Score).ToList());
        }
        return PublisherApi.Reply(PublisherCode.Success);
    }

    /// <summary>Rank 0 is "not ranked".</summary>
    private ServiceReply GetUserRank(ServiceRequest request, Account account) {
        var entries = Read(RecordId(request["rankingid"], context.WeekStart));
        int index = entries.FindIndex(entry => entry.UserId == account.Id);
        return PublisherApi.Reply(PublisherCode.Success, new JsonObject { ["score"] = index < 0 ? 0 : entries[index].Score, ["rank"] = index + 1 });
    }

    /// <summary>The best entries, and the asking player's own wherever it stands.</summary>
    private ServiceReply Page(ServiceRequest request) {
        var week = request["group"] == "1" ? context.WeekStart : context.WeekStart.AddDays(-DaysInPeriod);
        var rows = new StringBuilder();
        foreach (var (index, entry) in Read(RecordId(request["rankid"], week)).Index()) {
            bool isOwn = entry.UserId == request["userid"];
            if (index >= MostRows && !isOwn) continue;
            rows.AppendLine($"<tr{(isOwn ? " class=\"own\"" : "")}><td>{index + 1}</td>" +
                $"<td>{WebUtility.HtmlEncode(entry.Name)}</td><td>{entry.Score}</td></tr>");
        }
        return ServiceReply.Html($$"""
            <!doctype html>
            <meta charset="utf-8"><title>Lanternwood</title>
            <style>
              body { background: #1C2B52; color: #6B3A12; font: bold 22px sans-serif; }
              table { margin: 2em auto; min-width: 20em; background: #FBEBC8; border-radius: 16px; border-spacing: 0; overflow: hidden; }
              td, th { padding: .5em 1em; text-align: left; }
              .own { background: #FFD45A; }
            </style>
            <table>
            <tr><th colspan="3">{{week:yyyy-MM-dd}} – {{week.AddDays(DaysInPeriod - 1):yyyy-MM-dd}}</th></tr>
            {{rows}}</table>
            """);
    }

    private static string RecordId(string ranking, DateOnly week) => $"{week.DayNumber}|{ranking}";

    private List<Entry> Read(string recordId) => context.State.Read<List<Entry>>(Kind, recordId) ?? [];
}
