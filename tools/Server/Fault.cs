namespace Lanternwood.Server;

/// <summary>What the test server does wrong.</summary>
public enum Fault {
    None,
    /// <summary>The right answer, late.</summary>
    Delay,
    /// <summary>Silence until the client gives up or <see cref="TestServer.DropConnections"/> is called.</summary>
    NoAnswer,
    NotFound,
    ServerError,
    Garbage,
    /// <summary>An empty JSON object.</summary>
    MissingMembers,
    UnknownCode,
    TokenError,
    /// <summary>A signed reply gets a wrong signature; any other request is refused as wrongly signed.</summary>
    WrongSign,
    /// <summary>The request is carried out, and the connection ends in the middle of the reply.</summary>
    CutBody,
}
