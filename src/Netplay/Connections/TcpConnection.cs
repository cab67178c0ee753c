using System.IO.Pipelines;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One TCP connection, from the attempt to open it to its end. It connects, reads and writes in the background, so the client never waits for the
/// network.
/// </summary>
internal sealed class TcpConnection
{
    /// <summary>
    /// The maximum number of bytes that wait to be sent. Without a limit, messages to a server that doesn't read them could fill the memory.
    /// </summary>
    private const int LongestBacklog = 4 << 20;

    /// <summary>
    /// The timeout for an attempt to connect. The system repeats an unanswered request after one, three and seven seconds, so after four seconds a
    /// new attempt is faster than waiting.
    /// </summary>
    private static readonly TimeSpan timeToConnect = TimeSpan.FromSeconds(4);

    private static readonly TimeSpan timeToEnd = TimeSpan.FromSeconds(5), pause = TimeSpan.FromMilliseconds(10);

    public readonly ReceiveQueue receiveQueue;

    private readonly Pipe outgoing = new(new PipeOptions(pauseWriterThreshold: LongestBacklog, useSynchronizationContext: false));
    private readonly CancellationTokenSource ending = new();
    private volatile bool isConnected, hasAnswered, hasOtherCertificate;

    public TcpConnection(MatchAddress address, ServerConnector serverConnector, Func<long> getLocalTime)
    {
        receiveQueue = new(getLocalTime);
        Send(new(MessageName.Connect, address.ticket));
        Task.Run(() => RunAsync(address, serverConnector));
    }

    public bool isOpen => isConnected && !ending.IsCancellationRequested;

    /// <summary>Never blocks. If there are too many unsent bytes, the connection is given up.</summary>
    public void Send(Message message)
    {
        if (ending.IsCancellationRequested) return;
        MessageCodec.Write(message, outgoing.Writer);
        if (!outgoing.Writer.FlushAsync().IsCompleted) End("the server doesn't listen");
    }

    /// <summary>Messages that were sent before this call are still delivered, if the connection is open already.</summary>
    public void Close()
    {
        outgoing.Writer.Complete();
        if (isConnected) ending.CancelAfter(timeToEnd);
        else ending.Cancel();
    }

    private async Task RunAsync(MatchAddress address, ServerConnector serverConnector)
    {
        try
        {
            using var socket = await serverConnector.Connect(address.host, address.port, ending.Token).WaitAsync(timeToConnect);
            await using var stream = await Encrypt(new NetworkStream(socket), address).WaitAsync(timeToConnect);
            isConnected = true;
            _ = WriteAsync(socket, stream);
            await ReadAsync(stream);
            End(hasAnswered ? "the server has closed it" : IMatchConnection.NoWelcome);
        }
        catch (Exception exception)
        {
            End(Explain(exception));
        }
    }

    /// <summary>
    /// Encrypts the connection if the server has named a certificate. Only this one is accepted: no authority has signed it, but the server has named
    /// it over HTTPS.
    /// </summary>
    private async Task<Stream> Encrypt(Stream stream, MatchAddress address)
    {
        if (address.certificate == null) return stream;
        var encrypted = new SslStream(stream, leaveInnerStreamOpen: false,
            (_, found, _, _) => !(hasOtherCertificate = found?.GetCertHashString(HashAlgorithmName.SHA256) != address.certificate));
        // otherwise Windows could look for the unknown authority on the internet, which takes too long behind some firewalls
        var offline = new X509ChainPolicy { DisableCertificateDownloads = true, RevocationMode = X509RevocationMode.NoCheck };
        try
        {
            await encrypted.AuthenticateAsClientAsync(new() { TargetHost = address.host, CertificateChainPolicy = offline }, ending.Token);
            return encrypted;
        }
        catch
        {
            await encrypted.DisposeAsync();
            throw;
        }
    }

    /// <summary>Reads the server's messages, and pauses while the client doesn't keep up. Otherwise a fast server would fill the memory.</summary>
    private async Task ReadAsync(Stream stream)
    {
        var reader = PipeReader.Create(stream);
        while (true)
        {
            var read = await reader.ReadAsync(ending.Token);
            var rest = read.Buffer;
            while (MessageCodec.TryRead(ref rest, out var message))
            {
                hasAnswered = true;
                receiveQueue.Add(message);
            }
            if (read.IsCompleted) return;
            reader.AdvanceTo(rest.Start, rest.End);
            while (receiveQueue.isFull) await Task.Delay(pause, ending.Token);
        }
    }

    /// <summary>
    /// Sends the client's messages, and after the last one tells the server that no more will come. The server then closes the connection.
    /// </summary>
    private async Task WriteAsync(Socket socket, Stream stream)
    {
        try
        {
            await outgoing.Reader.CopyToAsync(stream, ending.Token);
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception exception)
        {
            End(Explain(exception));
        }
    }

    private string Explain(Exception exception) => exception switch
    {
        SocketException { SocketErrorCode: SocketError.ConnectionRefused } => IMatchConnection.NobodyListens,
        AuthenticationException => hasOtherCertificate ? IMatchConnection.OtherCertificate : IMatchConnection.NotEncrypted,
        IOException when !hasAnswered => IMatchConnection.NoWelcome,
        _ => exception.Message,
    };

    /// <summary>Ends the connection, with the reason as the last received message.</summary>
    private void End(string reason)
    {
        receiveQueue.End(reason);
        ending.Cancel();
    }
}
